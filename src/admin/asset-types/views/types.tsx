// The types of assets, as a table of the office.
import {
  assetClassLabels,
  assetKindFormLabels,
  assetKindLabels,
  assetLiquidityLabels,
  assetNatureLabels,
  assetRiskLabels,
} from '#core/model/assets/labels.ts';
import { unitLabel } from '#core/model/assets/quantity.ts';
import type { TextTriple } from '#core/model/language.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { hasSource, isLive, manualSource, OfficeAssetType } from '#core/model/records/office-asset-type.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { words } from '#core/model/words.ts';
import { currencyChoicesProvider } from '#core/money/index.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import type { EditedRecords } from '../../common/index.ts';
import { path, table } from '../store/types.ts';
import { SourceFields, sourceMissing } from './form/source-fields.tsx';
import { PriceLines } from './price-lines.tsx';

/**
 * The most decimals that an amount may have. The message of the field writes out this 8 in three
 * languages, so a new limit has to be changed there too.
 */
const finest = 8;
/**
 * Shared by the chip in a row and the switch in the form, so that both say the same.
 */
const activeName: TextTriple = ['فعال', 'Active', 'نشط'];

/**
 * One description serves the whole office page: row draws a type, deleting says when it may be
 * offered for removal, and form lists the fields in the order they are given. A field's name is
 * the property of the record that it edits, so a renamed property has to be renamed here as well.
 */
export const assetTypes: EditedRecords<OfficeAssetType> = {
  path,
  right: 'daraei_type',
  table,
  record: OfficeAssetType,
  // The detail line leaves out empty parts before joining, so a type without a symbol shows its
  // kind, code and unit with two dots between them. Each part is wrapped in U+2068 and U+2069,
  // which isolate its direction; without them a Latin code within Persian or Arabic text could
  // shift its neighbours around.
  row(type, t, language) {
    // The code is put in capitals before empty parts are dropped, so it has to be a string, if
    // only an empty one. An active type with a live price carries two chips; one that is neither
    // carries just the inactive chip and is faded.
    const { name, symbol, code, unit, category, icon, isSystem, isActive } = type;
    return {
      face: { view: <AssetIcon iconKey={icon} kind={category} size={40} /> },
      title: (
        <>
          {tradedName(name, language)}
          {isSystem && <Icon className="ms-4 inline align-middle text-icon-muted" name="verified_user" size={14} />}
        </>
      ),
      detail: [t(...assetKindLabels[category]), symbol, code.toUpperCase(), unitLabel(unit, language)]
        .filter(Boolean)
        .map((part) => `\u2068${part}\u2069`)
        .join('  •  '),
      chips: [
        ...(isLive(type) ? [{ label: t('خودکار', 'Auto', 'تلقائي'), variant: 'success' } as const] : []),
        isActive ? { label: t(...activeName), variant: 'success' } : { label: t('غیرفعال', 'Inactive', 'غير نشط') },
      ],
      isFaded: !isActive,
      below: <PriceLines type={type} />,
    };
  },
  empty: {
    icon: 'category',
    title: ['نوعی نیست', 'No types', 'لا توجد أنواع'],
    message: ['اولین نوع دارایی را اضافه کن.', 'Add the first asset type.', 'أضف نوع الأصل الأول.'],
  },
  deleting: {
    done: ['نوع دارایی حذف شد', 'Asset type deleted', 'تم حذف نوع الأصل'],
    // Both flags have to be false: a type of the system, or one that is owned, is not offered for
    // deletion.
    isOffered: ({ isSystem, isOwned }) => !isSystem && !isOwned,
  },
  form: {
    new: ['نوع دارایی جدید', 'New asset type', 'نوع أصل جديد'],
    edit: ['ویرایش نوع دارایی', 'Edit asset type', 'تعديل نوع الأصل'],
    // A new type starts with the manual source, yet the interval is already 60. Its field is
    // required but appears only when hasSource agrees, so somebody who then picks a source finds
    // it filled in.
    start: () => ({
      category: 'tala',
      fetcherProvider: manualSource,
      fetchIntervalMinutes: 60,
      currentPriceCurrencyId: rialCurrencyId,
    }),
    fields: [
      { kind: 'heading', label: ['مشخصات دارایی', 'Asset details', 'تفاصيل الأصل'] },
      { kind: 'text', name: 'name', label: words.name, required: true },
      {
        kind: 'text',
        name: 'code',
        label: ['کد', 'Code', 'الرمز'],
        required: true,
        latin: true,
        // The code of a system type cannot be edited here. A new type has no isSystem among its
        // starting values, and a missing flag counts as false, so the field is shown.
        when: ({ isSystem }) => !isSystem,
      },
      { kind: 'text', name: 'unit', label: ['واحد', 'Unit', 'الوحدة'], required: true },
      {
        kind: 'number',
        name: 'meghdarPrecision',
        label: ['رقم‌های اعشار مقدار', 'Decimals of an amount', 'المنازل العشرية للمقدار'],
        required: true,
        // Gives a message when there are too many places and undefined when there is nothing to
        // say: 8 passes, 9 does not.
        problem: (places) =>
          places > finest ? ['از ۰ تا ۸ رقم', 'From 0 to 8 digits', 'من 0 إلى 8 أرقام'] : undefined,
      },
      { kind: 'choice', name: 'category', label: words.category, options: assetKindFormLabels },
      {
        kind: 'pick',
        name: 'assetClass',
        label: ['طبقه‌ی دارایی', 'Asset class', 'فئة الأصل'],
        options: assetClassLabels,
      },
      { kind: 'pick', name: 'nature', label: ['ماهیت', 'Nature', 'الطبيعة'], options: assetNatureLabels },
      { kind: 'pick', name: 'riskLevel', label: ['سطح ریسک', 'Risk level', 'مستوى المخاطر'], options: assetRiskLabels },
      { kind: 'pick', name: 'liquidity', label: ['نقدشوندگی', 'Liquidity', 'السيولة'], options: assetLiquidityLabels },
      {
        kind: 'switch',
        name: 'inflationHedge',
        label: ['پوشش تورم', 'Inflation hedge', 'تحوط من التضخم'],
        help: [
          'آیا ارزش این دارایی در بلندمدت جلوی تورم حفظ می‌شود؟',
          'Does this asset preserve its value against inflation over the long run?',
          'هل يحافظ هذا الأصل على قيمته أمام التضخم على المدى الطويل؟',
        ],
      },
      { kind: 'heading', label: ['منبع قیمت', 'Price source', 'مصدر السعر'] },
      { kind: 'own', View: SourceFields, missing: sourceMissing },
      {
        kind: 'number',
        name: 'fetchIntervalMinutes',
        label: ['فاصله‌ی دریافت قیمت (دقیقه)', 'Price fetch interval (minutes)', 'فاصل جلب السعر (بالدقائق)'],
        required: true,
        when: hasSource,
      },
      {
        kind: 'pick',
        name: 'currentPriceCurrencyId',
        label: ['ارز قیمت', 'Price currency', 'عملة السعر'],
        options: currencyChoicesProvider,
        required: true,
      },
      {
        kind: 'switch',
        name: 'isActive',
        label: activeName,
        help: [
          'نوع غیرفعال را فقط کسانی می‌بینند که آن را دارند.',
          'An inactive type is seen only by those who own it.',
          'النوع غير النشط لا يراه إلا من يملكه.',
        ],
      },
    ],
  },
};
