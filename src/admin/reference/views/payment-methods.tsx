// How people pay, for them to choose from when they write a transaction down.
import { PaymentMethod } from '#core/model/records/payment-method.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { ColorField } from '#core/ui/fields/color-field.tsx';
import { colorFromHex } from '#core/ui/theme/color.ts';
import { type EditedRecords, type OwnFieldProps, RecordsPage } from '../../common/index.ts';
import { tooShort } from './texts.ts';

/**
 * Path, right and table are three spellings for one list: the address has a slash, the right joins
 * the same words with an underscore, and the table has the last part alone. When one changes,
 * check the other two, as none is worked out from another.
 */
const methods: EditedRecords<PaymentMethod> = {
  path: 'select-list/ravesh_pardakht',
  right: 'select_list_ravesh_pardakht',
  table: 'ravesh_pardakht',
  record: PaymentMethod,
  // The dot is painted in the stored colour, turned from its hex text into a colour value. The
  // code is kept left to right, so that its signs hold their order in a right-to-left page.
  row: ({ name, code, color }) => ({
    face: { view: <span className="size-28 shrink-0 rounded-full" style={{ background: colorFromHex(color) }} /> },
    title: name,
    detail: <bdi dir="ltr">{code}</bdi>,
  }),
  empty: {
    icon: 'account_balance_wallet',
    title: ['روشی نیست', 'No methods', 'لا توجد طرق'],
    message: [
      'اولین روش پرداخت را با + اضافه کن.',
      'Add the first payment method with +.',
      'أضف طريقة الدفع الأولى بواسطة +.',
    ],
  },
  deleting: { done: ['روش پرداخت حذف شد', 'Payment method deleted', 'تم حذف طريقة الدفع'] },
  form: {
    new: ['روش پرداخت جدید', 'New payment method', 'طريقة دفع جديدة'],
    edit: ['ویرایش روش پرداخت', 'Edit payment method', 'تعديل طريقة الدفع'],
    // A new method starts with a colour already set, so the colour field and the row have
    // something to paint even if nobody picks one.
    start: () => ({ color: '#12B76A' }),
    fields: [
      { kind: 'text', name: 'name', label: words.name, required: true, problem: tooShort },
      { kind: 'text', name: 'code', label: ['کد', 'Code', 'الرمز'], required: true, latin: true },
      { kind: 'own', View: MethodColor },
    ],
  },
};

/**
 * The list of fields above names this function before it is declared. That works because function
 * declarations are hoisted; as a const arrow down here it would throw while the module loads. It
 * keeps no state: the colour comes from the record, and a choice goes back through change as that
 * one field.
 */
function MethodColor({ record, change }: OwnFieldProps<PaymentMethod>) {
  const t = useTexts();
  return (
    <ColorField label={t('رنگ', 'Colour', 'اللون')} onChanged={(color) => change({ color })} value={record.color} />
  );
}

export const PaymentMethodsScreen = () => <RecordsPage records={methods} />;
