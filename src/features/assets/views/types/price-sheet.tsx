// A new price for what the person prices by hand.
import { useAtomValue } from 'jotai';
import { readAmount, rialCurrencyId } from '#core/model/money.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { formOfType } from '../../logic/type-form.ts';
import { saveType } from '../../store/types.ts';
import { useInTomans } from './use-in-tomans.ts';

/**
 * A function and not a constant, so that the language is looked up when the text is needed and not
 * once on loading. The action sheet and this sheet's title share it.
 */
export const newPriceText = () => tr('ثبت قیمت جدید', 'Set new price', 'تسجيل سعر جديد');

export const showPriceSheet = (type: AssetType) => showAppSheet<void>(() => <PriceSheet type={type} />);

function PriceSheet({ type }: { type: AssetType }) {
  const t = useTexts();
  const formatter = useAtomValue(currencyFormatterProvider);
  // Starts empty and not with the present price, so the person has to enter one before it can be
  // saved.
  const [price, setPrice] = useFormState('');
  const label = t('قیمت جدید', 'New price', 'السعر الجديد');

  // Handed to the form as onSaved, apart from the saving itself.
  const saySaved = () => {
    tick();
    showToast({ kind: 'success', title: t('ذخیره شد', 'Saved', 'تم الحفظ') });
  };
  // The price is missing unless it is above 0; written as !(… > 0), this also catches NaN, which a
  // test for <= 0 would let through. Saving sends the type's whole form with only the price
  // replaced, so name, unit and the rest stay as they are.
  return (
    <FormSheet
      needsServer
      missing={[!(readAmount(price) > 0) && label]}
      onSaved={saySaved}
      save={(signal) => saveType(type, { ...formOfType(type), price }, signal)}
      title={newPriceText()}
    >
      <p className="text-body-large font-bold">{type.name}</p>
      <AmountField
        autofocus
        label={label}
        note={useInTomans(price)}
        onChanged={setPrice}
        unit={formatter.symbolOf(rialCurrencyId)}
        value={price}
      />
    </FormSheet>
  );
}
