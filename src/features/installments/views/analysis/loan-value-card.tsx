// What a loan gave against what goes back, in money and in a unit that keeps its value, with the verdict on it.
import { useAtomValue } from 'jotai';
import type { AghsatLoanValueVerdict } from '#core/model/enums/installments.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { favourSinceOf, loanValueVerdictOf } from '../../logic/loan-value.ts';
import { inUnitTitle, unitIcon, unitName, verdictText } from '../../logic/units.ts';
import type { ValuedLoan } from '../../store/analysis.ts';
import { type MeasuredPlan, unitWriterProvider } from '../../store/units.ts';
import { editPlanInForm } from '../open.tsx';
import { Insight } from './insight.tsx';

/**
 * Weighs what a loan gave against what goes back, both in money and in a unit priced on the day of
 * each amount. The hook turns the valued loan into a verdict with its title and sentence, and the
 * card adds colours, the two sides and the day the loan turned favourable. Whether any debt
 * remains switches the wording between a finished and a running loan. Where the principal is
 * unknown, a prompt leads to the plan's form instead.
 */
export function useVerdict({ measured: { unit, measure }, value }: ValuedLoan) {
  const t = useTexts();
  const language = useLanguage();
  const verdict = loanValueVerdictOf(value);
  // A remaining debt below zero counts as paid off too.
  const isDone = measure.remainingDebt <= 0;
  const name = unitName(t, unit);
  // The sign is dropped because the verdict already tells the direction: gaps of 0.12 and -0.12
  // both read 12 percent.
  const percent = formatPercent(Math.abs(value.gap) * 100, language);
  return {
    verdict,
    isDone,
    title: inUnitTitle(t, name, isDone),
    text: verdictText(t, { verdict, isDone, unit: name, percent }),
  };
}

/**
 * The record type demands an entry for each verdict, so a new verdict fails the type check until
 * it has a look. The arrows follow the cost of the loan, so down is the good direction.
 */
const looks: Readonly<Record<AghsatLoanValueVerdict, { readonly icon: IconName; readonly look: string }>> = {
  benefit: { icon: 'trending_down', look: 'bg-success-soft text-success' },
  neutral: { icon: 'trending_flat', look: 'bg-surface-muted' },
  costly: { icon: 'trending_up', look: 'bg-danger-soft text-danger' },
};

/**
 * Needs a measure with a known loan date and principal, since both are read below without a check.
 * A plan that lacks its principal belongs to the prompt further down.
 */
export function LoanValueCard(props: ValuedLoan) {
  const { measured, value } = props;
  const { unit, measure } = measured;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const units = useAtomValue(unitWriterProvider);
  const { verdict, isDone, title, text } = useVerdict(props);
  const { icon, look } = looks[verdict];
  const name = unitName(t, unit);
  // Rials as paid on paper, with no regard to the day's price; no payments give 0. Together with
  // the remaining debt it forms the money on the side that goes back.
  const paid = measure.payments.reduce((sum, { rials }) => sum + rials, 0);
  // When there is no such day, the line about the loan turning favourable is left out.
  const since = favourSinceOf(measure);
  const day = since && formatJalaliDateLong(since, language);
  // Who settles today pays no interest of the months to come.
  const settled = measure.settleToday ? value.owed * (measure.settleToday / measure.remainingDebt) : value.owed;
  // Settling scales the owed units by the share of the debt it costs: with 10 units owed, a debt
  // of 200 and a settlement of 150, it takes 7.5 units. A missing or zero settlement keeps the
  // full 10, which also avoids dividing by a debt of 0 on a finished loan. The side above counts
  // the full owed units, so these two figures can add up to less than it shows.
  const [soFar, now] = [units(value.paid, unit), units(settled, unit)];
  return (
    <TitledCard
      icon={unitIcon(unit)}
      subtitle={
        isDone
          ? t('چقدر گرفتی، چقدر دادی', 'What you got versus what you paid', 'كم أخذت وكم دفعت')
          : t('چقدر گرفتی، چقدر پس می‌دهی', 'What you got versus what you pay back', 'كم أخذت وكم تُعيد')
      }
      title={title}
    >
      <div className="flex flex-col gap-14 text-body">
        <p className={`flex items-center gap-8 rounded-12 p-12 font-bold ${look}`}>
          <Icon name={icon} size={18} />
          {text}
        </p>
        <dl className="flex flex-col gap-12 rounded-16 border border-border p-14">
          <Side
            basis={formatJalaliDateLong(measure.loanDate!, language)}
            label={t('گرفتی', 'You got', 'أخذت')}
            money={money.ofRials(measure.principal!)}
            units={units(value.got, unit)}
          />
          <Side
            basis={t('هر قسط به قیمت روز خودش', 'each installment at its own day price', 'كل قسط بسعر يومه')}
            label={isDone ? t('دادی', 'You paid', 'دفعت') : t('پس می‌دهی', 'You pay back', 'تُعيد')}
            money={money.ofRials(paid + measure.remainingDebt)}
            units={units(value.paid + value.owed, unit)}
          />
        </dl>
        {!isDone && (
          <p className="text-caption text-text-secondary">
            {t(
              `شامل ${soFar} که تا امروز داده‌ای؛ اگر همین حالا تسویه کنی ${now} دیگر می‌دهی.`,
              `Includes ${soFar} paid so far; if you settled today, you would pay ${now} more.`,
              `يشمل ${soFar} دفعتها حتى اليوم؛ وإذا سددت الآن تدفع ${now} أخرى.`,
            )}
          </p>
        )}
        {day && (
          <p className="flex items-center gap-8 font-bold text-success">
            <Icon name="event" size={16} />
            {t(
              `از ${day} به بعد، این وام برایت سودده شد.`,
              `From ${day} onwards, this loan started working in your favour.`,
              `منذ ${day}، صار هذا القرض في صالحك.`,
            )}
          </p>
        )}
        <p className="text-caption text-text-muted">
          {isDone
            ? t(
                `هر مبلغ با قیمت ${name} در روز خودش حساب شده. این عددها قطعی‌اند، نه تخمین.`,
                `Every amount uses the price of ${name} on its own day. These numbers are final, not estimates.`,
                `كل مبلغ محسوب بسعر ${name} في يومه. هذه أرقام نهائية وليست تقديرًا.`,
              )
            : t(
                `هر مبلغ با قیمت ${name} در روز خودش حساب شده و مانده به قیمت امروز. پیش‌بینی نیست.`,
                `Every amount uses the price of ${name} on its own day, and the balance uses today’s. Not a forecast.`,
                `كل مبلغ محسوب بسعر ${name} في يومه، والمتبقي بسعر اليوم. ليس توقّعًا.`,
              )}
        </p>
      </div>
    </TitledCard>
  );
}

/**
 * Both amounts arrive as finished texts, so the currency and the unit are settled by the caller.
 */
interface SideProps {
  label: string;
  money: string;
  basis: string;
  units: string;
}

/**
 * The money and its basis come second in the markup but take the full width in last order, so they
 * wrap onto a row of their own beneath the label and the units. The divider skips the first side.
 */
const Side = ({ label, money, basis, units }: SideProps) => (
  <div className="flex flex-wrap items-center justify-between gap-x-12 not-first:border-t not-first:border-divider not-first:pt-12">
    <dt className="font-bold text-text-secondary">{label}</dt>
    <dd className="order-last w-full text-caption text-text-secondary">
      <Amount className="text-body font-bold text-text" text={money} /> • {basis}
    </dd>
    <dd className="text-body-large font-black">
      <Amount text={units} />
    </dd>
  </div>
);

/** Stands in the card's place while nobody said how much was borrowed. */
export function PrincipalPrompt({ plan, unit }: Pick<MeasuredPlan, 'plan' | 'unit'>) {
  const t = useTexts();
  // The unit is named in the prompt because the verdict it promises is measured in it.
  const name = unitName(t, unit);
  return (
    <Insight
      icon="request_quote"
      meaning="info"
      text={t(
        `با ثبت مبلغی که واقعاً گرفتی، می‌گوییم این وام به حساب ${name} به نفعت بوده یا نه.`,
        `Record the amount you really received and we’ll tell you whether this loan worked in your favour, measured in ${name}.`,
        `سجّل المبلغ الذي استلمته فعلًا لنخبرك إن كان هذا القرض في صالحك بحساب ${name}.`,
      )}
      title={t('اصل وامت چقدر بود؟', 'How much did you actually borrow?', 'كم كان أصل قرضك؟')}
    >
      <AddPrincipal label={t('ثبت اصل وام', 'Add the principal', 'تسجيل أصل القرض')} plan={plan} />
    </Insight>
  );
}

/**
 * Opens the form for the whole plan, not a field for the principal alone. The result of the call
 * is dropped, so nothing here waits for the form to close.
 */
export const AddPrincipal = ({ plan, label }: { plan: Aghsat; label: string }) => (
  <AppButton icon="edit" label={label} onPress={() => void editPlanInForm(plan)} size="sm" variant="outline" />
);
