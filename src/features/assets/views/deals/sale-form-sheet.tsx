// The form in which a sale is written down or changed.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { Holding } from '#core/model/assets/holdings.ts';
import { quantityText, unitLabel } from '#core/model/assets/quantity.ts';
import { newId } from '#core/model/ids.ts';
import { readAmount } from '#core/model/money.ts';
import type { DaraeiForoush } from '#core/model/records/daraei.ts';
import { words } from '#core/model/words.ts';
import { holdingProvider, steadyPortfolioProvider } from '#core/money/assets.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { lacksAccount } from '#features/transactions/index.ts';
import { type DealForm, everythingOf, exceeds, formOfSale, newDealForm } from '../../logic/deal-form.ts';
import { saveSale } from '../../store/deals.ts';
import { SettledTypeField } from '../types/type-fields.tsx';
import { DealAccount, DealAmountField, DealCurrencyField, DealNoteField } from './deal-fields.tsx';
import { useJudged } from './use-judged.ts';

/**
 * Takes in a new sale or a change to an earlier one. As with purchases, one DealForm holds what is
 * typed, useJudged completes it on each render, and saveSale gets the completed form. The quantity
 * is checked against what is held plus what the edited sale took, and an excess is listed among
 * the missing fields. Only a total is asked for, and it is required just when a booking is set.
 * The account section appears for new sales alone.
 */
export interface SaleFormOptions {
  /** The one to edit; without it the form makes a new one. */
  sale?: DaraeiForoush;
  /** Settles what is sold. */
  typeId?: string;
}

export function SaleFormSheet({ sale, typeId }: SaleFormOptions) {
  const t = useTexts();
  const language = useLanguage();
  // Fixed when the sheet first renders, so that saving twice does not make a second id.
  const [id] = useState(() => sale?.id ?? newId());
  const [form, setForm] = useFormState(() => (sale ? formOfSale(sale) : newDealForm(new Date(now()), typeId ?? null)));
  // The updater starts from the latest form, so a change from one field does not undo one just
  // made by another.
  const change = (part: Partial<DealForm>) => setForm((held) => ({ ...held, ...part }));
  // Judges the booking as daramad, where the purchase form uses hazine; the account section below
  // must be given the same type.
  const judged = useJudged(form, 'daramad');
  // Follows the type chosen in the form rather than the option, so picking another asset moves the
  // limit with it.
  const holding = useAtomValue(holdingProvider(form.typeId ?? ''));
  // An edited sale's own type comes before the option. The || operator also passes over an empty
  // id, and if neither gives one, the person picks from what is held.
  const settledType = sale?.daraeiTypeId || typeId;
  // What this sale took away is there again while it is being changed.
  const available = (holding?.quantity ?? 0) + readAmount(sale?.meghdar);
  // With 4 held and a sale of 3 being edited, available is 7: raising the sale to 6 is fine, while
  // 10 is too much. For a new sale the limit is simply what is held.
  const isTooMuch = exceeds(form.quantity, available);
  // Serves both as the label and as the entry in the missing list, so the two read alike; the
  // total below does the same.
  const quantity = t('مقدار فروش', 'Quantity sold', 'الكمية المبيعة');
  const whole = t('مبلغ کل فروش', 'Total sale amount', 'إجمالي مبلغ البيع');

  return (
    <FormSheet
      missing={[
        !form.typeId && t('دارایی', 'Asset', 'الأصل'),
        (!(readAmount(form.quantity) > 0) || isTooMuch) && quantity,
        // Without them no account would get anything.
        form.booking !== null && !(readAmount(judged.amounts.whole) > 0) && whole,
        lacksAccount(judged.form.booking) && t(...words.bankAccount),
      ]}
      save={() => saveSale(judged, id, sale)}
      title={sale ? t('ویرایش فروش', 'Edit sale', 'تعديل البيع') : t('فروش دارایی', 'Sell asset', 'بيع أصل')}
    >
      {settledType ? (
        <SettledTypeField typeId={settledType} />
      ) : (
        <HeldTypeField onChanged={(picked) => change({ typeId: picked })} value={form.typeId} />
      )}
      <div>
        <AmountField
          decimal
          label={quantity}
          onChanged={(text) => change({ quantity: text })}
          required
          unit={judged.type && unitLabel(judged.type.unit, language)}
          value={form.quantity}
        />
        {holding && (
          <div className="flex items-center justify-between gap-8 ps-14 pt-6">
            <p className={`text-caption ${isTooMuch ? 'text-danger' : 'text-text-muted'}`}>
              {isTooMuch
                ? t('بیشتر از موجودی: ', 'More than you hold: ', 'أكثر مما تملك: ')
                : t('موجودی: ', 'Held: ', 'الرصيد: ')}
              <bdi>{textOf(holding, language, available)}</bdi>
            </p>
            <AppButton
              label={t(...words.all)}
              onPress={() => change({ quantity: everythingOf(available) })}
              size="sm"
              variant="ghost"
            />
          </div>
        )}
      </div>
      <DealAmountField change={change} judged={judged} label={whole} of="whole" required={form.booking !== null} />
      <DealCurrencyField change={change} judged={judged} />
      <DateField
        hint={t(...words.noDate)}
        label={t('تاریخ فروش', 'Sale date', 'تاريخ البيع')}
        onChanged={(date) => change({ date })}
        value={form.date}
      />
      {!sale && <DealAccount change={change} judged={judged} type="daramad" />}
      <DealNoteField change={change} judged={judged} />
    </FormSheet>
  );
}

/**
 * The count falls back to the quantity of the holding, which is what the picker shows. The form
 * passes available instead, so while a sale of 3 is edited with 4 held, the text says 7 and agrees
 * with the limit.
 */
const textOf = ({ type, decimals, quantity }: Holding, language: ReturnType<typeof useLanguage>, count = quantity) =>
  quantityText(count, { unit: type.unit, decimals }, language);

/**
 * The value is null until an asset is picked.
 */
interface HeldTypeFieldProps {
  value: string | null;
  onChanged: (typeId: string) => void;
}

/** Only what there is can be sold. */
function HeldTypeField({ value, onChanged }: HeldTypeFieldProps) {
  const t = useTexts();
  const language = useLanguage();
  // The typeId becomes both the option's value and the type of the form, so holdings without one
  // cannot be offered. While the portfolio is undefined the list is empty.
  const held = (useAtomValue(steadyPortfolioProvider)?.holdings ?? []).filter(({ typeId }) => typeId);
  return (
    <SelectField
      label={t('دارایی', 'Asset', 'الأصل')}
      onChanged={onChanged}
      options={held.map((holding) => ({
        value: holding.typeId,
        label: holding.type.name,
        subtitle: textOf(holding, language),
        leading: <AssetIcon iconKey={holding.type.icon} kind={holding.type.category} size={34} />,
      }))}
      required
      value={value}
    />
  );
}
