// Says what one of it is worth, in any currency.
import { useAtomValue } from 'jotai';
import { amountText, readAmount } from '#core/model/money.ts';
import { hasSource, type OfficeAssetType, usualMinutes } from '#core/model/records/office-asset-type.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { currencyChoicesProvider, currencyFormatterProvider } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { notYet } from '#core/ui/messages/use-saving.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { afterChange, saySaved } from '../../common/index.ts';
import { statePrice, table } from '../store/types.ts';

/**
 * The form is local until it is saved. Its two values are sent as they stand as the body of
 * statePrice, with the price as text.
 */
export function PriceSheet({ type }: { type: OfficeAssetType }) {
  const t = useTexts();
  const language = useLanguage();
  const currencies = useAtomValue(currencyChoicesProvider);
  const formatter = useAtomValue(currencyFormatterProvider);
  // Starts from the current price and currency. A type without a price opens with an empty field,
  // not with a zero that would look like a stated price.
  const [form, setForm] = useFormState({
    currencyId: type.currentPriceCurrencyId,
    price: type.currentPrice === null ? '' : amountText(type.currentPrice),
  });
  // Made from the form, and sent by save as the id of the operation. The sheet does not make an id
  // anywhere else.
  const opId = useAttempt(form);
  // Only for the note under the amount. An interval of 0 counts as unset and falls back to
  // usualMinutes, just as when a source is chosen in the form.
  const minutes = type.fetchIntervalMinutes || usualMinutes;
  const priceName = t('قیمت', 'Price', 'السعر');
  // notYet is passed on untouched. Only a real answer goes through afterChange, so the table is
  // not treated as changed while the outcome is still open.
  const save = async (signal: AbortSignal) => {
    const answer = await statePrice(type, form, opId, signal);
    return answer === notYet ? notYet : afterChange(table, answer);
  };
  // An amount of 0 or less puts the price's label among the missing fields; otherwise the entry is
  // false. The note on how long the price holds appears only for types with a source, since
  // nothing would replace it in the others.
  return (
    <FormSheet
      missing={[readAmount(form.price) <= 0 && priceName]}
      onSaved={saySaved}
      save={save}
      title={t('تعیین دستی قیمت', 'Set price manually', 'تحديد السعر يدويًا')}
    >
      <p className="text-body text-text-muted">{tradedName(type.name, language)}</p>
      <SelectField
        label={t('ارز', 'Currency', 'العملة')}
        onChanged={(currencyId) => setForm({ ...form, currencyId })}
        options={currencies}
        required
        value={form.currencyId}
      />
      {/* A small coin costs less than a toman. */}
      <AmountField
        decimal
        label={priceName}
        note={
          hasSource(type) &&
          t(
            `تا وقتی می‌ماند که قیمت بعدی از منبع بیاید: ${minutes} دقیقه. برای ماندنش، منبع قیمت را دستی کن.`,
            `It holds until the source gives the next price, in ${minutes} minutes. To keep it, make the price source manual.`,
            `يبقى حتى يأتي السعر التالي من المصدر، بعد ${minutes} دقائق. لإبقائه، اجعل مصدر السعر يدويًا.`,
          )
        }
        onChanged={(price) => setForm({ ...form, price })}
        required
        unit={formatter.symbolOf(form.currencyId)}
        value={form.price}
      />
    </FormSheet>
  );
}
