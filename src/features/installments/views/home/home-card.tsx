// The installments on home: one loan, or what is left of all with the next ones to pay.
import { useAtomValue } from 'jotai';
import { nextDueDate } from '#core/model/installments/due-dates.ts';
import { installmentPaidRatio, isSettled } from '#core/model/installments/plan.ts';
import { amountDueNow } from '#core/model/installments/status.ts';
import { formatJalaliDayMonth } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { Amount, inRialsProvider, useMoney } from '#core/money/index.ts';
import { goToRoute, type HomeCardProps } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { EmptyCardRow } from '#core/ui/cards/empty-card-row.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { sortInstallments } from '../../logic/plan-list.ts';
import { currencyOf, nextDueText, noDateText, paidOfText, totalLeftText, untitledText } from '../../logic/texts.ts';
import { remainingSummaryProvider } from '../../store/figures.ts';
import { debtPlansProvider, plansProvider } from '../../store/plans.ts';
import { InstallmentMessageCards } from '../messages/installment-message-cards.tsx';
import { SetupHint } from '../setup-hint.tsx';

/**
 * Draws the home card from shared plan state: a skeleton until the plans are read, a row offering
 * to add an installment when no unsettled debt is left, one loan on a small card, and otherwise
 * the total with a short list. InstallmentsHomeCard makes that choice and filters the plans once,
 * so neither OneLoan nor AllLoans is handed a settled one. The single loan and the list rows both
 * take their date and amount from useDue, which keeps them worded alike. The empty row and the
 * single loan lead to the installments page when pressed.
 */
const openPage = () => void goToRoute('/app/aghsat');
/**
 * AllLoans cuts its list to this length after sorting, so with five open loans the last two in
 * urgency order are not listed. The total above the list comes from the summary and is not limited
 * to the rows shown.
 */
const mostRows = 3;

export function InstallmentsHomeCard({ card }: HomeCardProps) {
  const t = useTexts();
  // Undefined means the plans are not read yet, while an empty array is a real answer. The debts
  // below are an array in both cases, so without this flag the "no open loan" row would show
  // during loading.
  const isRead = useAtomValue(plansProvider) !== undefined;
  const plans = useAtomValue(debtPlansProvider).filter((plan) => !isSettled(plan));
  if (!isRead) return <SkeletonBar height={card.size === 'small' ? 110 : 170} radius={16} />;
  if (plans.length === 0) {
    return (
      <EmptyCardRow
        action={t('افزودن قسط', 'Add installment', 'إضافة قسط')}
        icon="receipt_long"
        onPress={openPage}
        text={t('هیچ وامی باز نیست', 'You have no open loan', 'ليس لديك قرض مفتوح')}
      />
    );
  }
  // A configured id that matches no open debt, for example because that loan has since been
  // settled, falls back to the first plan. The `!` holds because the empty list has already
  // returned above.
  if (card.size === 'small') return <OneLoan plan={plans.find(({ id }) => id === card.config.aghsatId) ?? plans[0]!} />;
  return (
    <div className="flex flex-col gap-10">
      <AllLoans plans={plans} />
      <InstallmentMessageCards />
    </div>
  );
}

/**
 * A hook, since it reads the language, money and today's date, so it has to be called at the top
 * of a component. The amount is what is due now, in the plan's own currency; a plan without a next
 * due date gets a text in place of the date.
 */
const useDue = (plan: Aghsat) => {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const today = useAtomValue(todayProvider);
  const date = nextDueDate(plan);
  return {
    date: date ? formatJalaliDayMonth(date, language) : noDateText(t),
    amount: money.own(amountDueNow(plan, today), currencyOf(plan)),
  };
};

function OneLoan({ plan }: { plan: Aghsat }) {
  const t = useTexts();
  const { date, amount } = useDue(plan);
  return (
    <AppCard onPress={openPage}>
      <div className="flex flex-col gap-8">
        <p className="flex items-center gap-6 text-body font-bold">
          <span className="line-clamp-2">{plan.title || untitledText(t)}</span>
          <SetupHint plan={plan} />
        </p>
        <p className="text-caption text-text-muted">
          {nextDueText(t)}: {date} • <Amount text={amount} />
        </p>
        <ProgressTrack height={6} value={installmentPaidRatio(plan)} />
        <p className="text-caption text-text-secondary">{paidOfText(t, plan)}</p>
      </div>
    </AppCard>
  );
}

/**
 * The total is in rials and covers what remains, while each row shows what is due now in its
 * plan's currency, so the rows are not meant to add up to the total.
 */
function AllLoans({ plans }: { plans: readonly Aghsat[] }) {
  const t = useTexts();
  const money = useMoney();
  const inRials = useAtomValue(inRialsProvider);
  const today = useAtomValue(todayProvider);
  const { totalRemaining } = useAtomValue(remainingSummaryProvider);
  return (
    <AppCard>
      <p className="text-caption text-text-muted">{totalLeftText(t)}</p>
      <Amount className="text-title-medium font-black" text={money.ofRials(totalRemaining)} wraps />
      <ul className="flex flex-col gap-10 pt-12">
        {sortInstallments(plans, 'urgency', inRials, today)
          .slice(0, mostRows)
          .map((plan) => (
            <LoanRow key={plan.id} plan={plan} />
          ))}
      </ul>
    </AppCard>
  );
}

/**
 * A component of its own so that useDue runs once per row; the hook could not be called inside the
 * map callback of AllLoans, where the number of calls would change with the list.
 */
function LoanRow({ plan }: { plan: Aghsat }) {
  const t = useTexts();
  const { date, amount } = useDue(plan);
  return (
    <li className="flex flex-wrap items-center gap-x-8 text-body">
      <span className="flex min-w-0 flex-1 basis-[5rem] items-center gap-6">
        <span className="truncate font-bold">{plan.title || untitledText(t)}</span>
        <SetupHint plan={plan} />
      </span>
      <span className="ms-auto flex flex-wrap items-center gap-x-8">
        <span className="text-caption text-text-muted">{date}</span>
        <Amount className="font-bold" text={amount} />
      </span>
    </li>
  );
}
