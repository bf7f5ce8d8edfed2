// Works out the interest hidden in a purchase on installments, from what the shop does say.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { AghsatRateVerdict } from '#core/model/enums/installments.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import type { Texts } from '#core/model/language.ts';
import { readAmount } from '#core/model/money.ts';
import { usePlainMoney } from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { type AppBadgeVariant, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { bankLoanRate, type PurchaseCost, purchaseCostOf, rateVerdictOf } from '../../logic/purchase-cost.ts';
import { countText, installmentUnit } from '../../logic/texts.ts';
import { AmountLines } from '../amount-lines.tsx';

/**
 * Works out the cost while the user types and hands it back as the result of the sheet.
 * askRealCost then opens the plan form filled in from it. Without permission to create plans the
 * sheet is only a calculator: save gives undefined, the button says OK, and no form follows.
 */
export function RealCostSheet() {
  const t = useTexts();
  const mayCreate = useAtomValue(permissionSetProvider).allows('aghsat_create');
  const currencyId = useAtomValue(usualCurrencyProvider);
  // Holds the four fields as typed text; the numbers are derived on each render and never written
  // back into the fields.
  const [form, setForm] = useFormState({ cash: '', down: '', installment: '', count: '' });
  // Merges one field into the latest held form, so each input can report only its own part without
  // wiping the other three.
  const change = (part: Partial<typeof form>) => setForm((held) => ({ ...held, ...part }));
  // The order of this list ties each name to its field, so both sides have to change together. The
  // cast is there because map returns a plain number array, whose entries might be typed as
  // possibly undefined when taken apart.
  const [cashPrice, downPayment, installment, count] = [form.cash, form.down, form.installment, form.count].map(
    readAmount,
  ) as [number, number, number, number];
  // Without a result the form reports price and installments as missing, and the hint is shown
  // where the verdict would be.
  const cost = purchaseCostOf({ cashPrice, downPayment, installment, count });
  // A down payment equal to the price counts as too much, as it leaves nothing to pay in
  // installments: 100 of 100 is flagged, 99 of 100 is not. The first test keeps a price of zero
  // from being flagged, since 0 >= 0 would hold.
  const isDownTooMuch = cashPrice > 0 && downPayment >= cashPrice;
  return (
    <FormSheet
      missing={[!cost && t('قیمت و اقساط', 'Price and installments', 'السعر والأقساط')]}
      save={() => (mayCreate ? cost : undefined)}
      saveLabel={
        mayCreate
          ? t('ثبت به‌عنوان خرید قسطی', 'Record as installment purchase', 'تسجيل كشراء بالتقسيط')
          : t('باشه', 'OK', 'حسنًا')
      }
      title={t('سود واقعی خرید قسطی', 'Real cost of buying on installments', 'الكلفة الحقيقية للشراء بالتقسيط')}
    >
      <MoneyField
        currencyId={currencyId}
        label={t('قیمت نقد', 'Cash price', 'السعر النقدي')}
        onChanged={(cash) => change({ cash })}
        value={form.cash}
      />
      <MoneyField
        currencyId={currencyId}
        label={t('پیش‌پرداخت', 'Down payment', 'الدفعة المقدمة')}
        note={
          isDownTooMuch
            ? t(
                'پیش‌پرداخت باید کمتر از قیمت نقد باشد',
                'Down payment must be less than the cash price',
                'يجب أن تقل الدفعة المقدمة عن السعر النقدي',
              )
            : null
        }
        onChanged={(down) => change({ down })}
        tone={isDownTooMuch ? 'expense' : 'neutral'}
        value={form.down}
      />
      <MoneyField
        currencyId={currencyId}
        label={t('مبلغ هر قسط (ماهانه)', 'Each installment (monthly)', 'مبلغ كل قسط (شهري)')}
        onChanged={(typed) => change({ installment: typed })}
        value={form.installment}
      />
      <AmountField
        label={countText(t)}
        onChanged={(typed) => change({ count: typed })}
        unit={installmentUnit(t)}
        value={form.count}
      />
      {cost ? (
        <Verdict cost={cost} />
      ) : (
        <p className="text-caption text-text-muted">
          {t(
            'قیمت نقد، مبلغ و تعداد اقساط را وارد کن تا سود واقعی حساب شود.',
            'Enter the cash price and the installment plan to see the real rate.',
            'أدخل السعر النقدي والأقساط لترى النسبة الحقيقية.',
          )}
        </p>
      )}
    </FormSheet>
  );
}

/**
 * The record type demands an entry for each verdict, so a new one cannot be left without a look
 * and a text. The look is narrowed to values that both the card and the chip accept, as one value
 * is used for both. Texts are functions because the language is known only when rendering.
 */
const verdicts: Readonly<
  Record<
    AghsatRateVerdict,
    { readonly look: AppBadgeVariant & ('success' | 'warning' | 'danger'); readonly text: (t: Texts) => string }
  >
> = {
  noInterest: { look: 'success', text: (t) => t('بدون سود', 'No interest', 'دون فائدة') },
  cheaperThanLoan: {
    look: 'success',
    text: (t) => t('ارزان‌تر از وام بانکی', 'Cheaper than a bank loan', 'أرخص من قرض بنكي'),
  },
  nearLoan: {
    look: 'warning',
    text: (t) => t('هم‌حدود وام بانکی', 'About the same as a bank loan', 'قريب من قرض بنكي'),
  },
  expensive: { look: 'danger', text: (t) => t('گران', 'Expensive', 'مكلف') },
};

/**
 * Lets one verdict decide the card colour, the chip, the sentence and whether the effective rate
 * is shown, so these parts agree with each other.
 */
function Verdict({ cost }: { cost: PurchaseCost }) {
  const t = useTexts();
  const language = useLanguage();
  const money = usePlainMoney();
  // The same currency the sheet's fields use, so the amounts are shown in the unit they were typed
  // in.
  const currencyId = useAtomValue(usualCurrencyProvider);
  const verdict = rateVerdictOf(cost);
  const { look, text } = verdicts[verdict];
  // The yearly rate is the headline and the one the explanation compares with a bank loan. The
  // effective rate, which includes compounding, appears only in the last line and is left out when
  // there is no interest.
  const [rate, effective] = [cost.yearlyRate, cost.effectiveRate].map((value) => formatPercent(value, language));
  return (
    <AppCard raised={false} variant={look}>
      <div className="flex flex-col gap-10">
        <p className="flex items-end justify-between gap-8">
          <span>
            <span className="block text-caption text-text-secondary">
              {t('سود سالانه‌ی واقعی', 'Real annual interest', 'الفائدة السنوية الحقيقية')}
            </span>
            <span className="text-headline font-black">{rate}</span>
          </span>
          <StatusChip label={text(t)} variant={look} />
        </p>
        <p className="text-body font-bold">{explanation(t, cost, verdict, language)}</p>
        <AmountLines
          lines={[
            {
              label: t('هزینه‌ی اضافه نسبت به نقد', 'Extra cost over cash', 'كلفة إضافية عن النقد'),
              amount: money.own(cost.extraCost, currencyId),
            },
            {
              label: t('جمع پرداختی با پیش‌پرداخت', 'Total paid incl. down payment', 'مجموع المدفوع مع الدفعة المقدمة'),
              amount: money.own(cost.downPayment + cost.installmentsTotal, currencyId),
            },
          ]}
        />
        {verdict !== 'noInterest' && (
          <p className="text-caption text-text-secondary">
            {t('نرخ مؤثر (با سود مرکب): ', 'Effective rate (compounded): ', 'النسبة الفعلية (مركبة): ')}
            {effective}
          </p>
        )}
      </div>
    </AppCard>
  );
}

/**
 * Puts the verdict into a sentence. Two verdicts have wording of their own and return early;
 * cheaperThanLoan and nearLoan share the last one.
 */
function explanation(
  t: Texts,
  { yearlyRate }: PurchaseCost,
  verdict: AghsatRateVerdict,
  language: ReturnType<typeof useLanguage>,
) {
  // Formats the two rates alike so they can be compared in the text. The names follow the order of
  // the list.
  const [usual, rate] = [bankLoanRate, yearlyRate].map((value) => formatPercent(value, language));
  if (verdict === 'noInterest') {
    return t(
      'به‌اندازه‌ی قیمت نقد یا کمتر می‌پردازی؛ قسطی‌خریدنش ضرری ندارد.',
      'You pay the cash price or less; buying on installments costs you nothing.',
      'تدفع السعر النقدي أو أقل؛ الشراء بالتقسيط لا يكلفك شيئًا.',
    );
  }
  if (verdict === 'expensive') {
    // A ratio, not a difference: with a bank rate of 20, a yearly rate of 50 gives 2.5. One
    // decimal is enough for a sentence that says "about".
    const times = formatNumber(yearlyRate / bankLoanRate, { decimals: 1, language });
    return t(
      `حدود ${times} برابرِ سود وام بانکی (${usual})؛ اگر می‌توانی نقد بخر.`,
      `About ${times}× a bank loan (${usual}); pay cash if you can.`,
      `نحو ${times}× قرض بنكي (${usual})؛ ادفع نقدًا إن استطعت.`,
    );
  }
  // Names both rates without judging them, which is why it fits a purchase below the bank rate as
  // well as one close to it. A verdict added later would also end up here unless it gets its own
  // branch.
  return t(
    `سود وام بانکی حدود ${usual} است و این خرید ${rate} سود سالانه دارد.`,
    `A bank loan costs about ${usual}; this purchase charges ${rate} a year.`,
    `كلفة القرض البنكي نحو ${usual}؛ وهذا الشراء يكلف ${rate} سنويًا.`,
  );
}
