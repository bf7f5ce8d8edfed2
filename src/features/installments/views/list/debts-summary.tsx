// What is still to be paid on all debts, with what is due this month, what is late, and when it ends.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { formatPercent } from '#core/model/format.ts';
import type { DebtFreeDay } from '#core/model/installments/debt-free-day.ts';
import { planRemaining } from '#core/model/installments/plan.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { Amount, SumCard, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { isFeatureVisible } from '../../logic/page-prefs.ts';
import { currencyOf, untitledText } from '../../logic/texts.ts';
import {
  debtFreeDayProvider,
  dueThisMonthProvider,
  overdueInstallmentsProvider,
  remainingSummaryProvider,
} from '../../store/figures.ts';
import { installmentPagePrefsProvider } from '../../store/page-prefs.ts';

/**
 * Shows the sum still owed as a card, and explains it in a sheet that lists each plan.
 * DebtsSummary takes finished figures from shared state and formats them; the lines for this
 * month, the debt-free day and late payments appear only when there is something to tell.
 * Breakdown reads the same summary as the card, so both show the same total. The late-payments
 * button reports to the parent through onOverdue, while a press elsewhere on the card opens the
 * sheet.
 */
const leastOverdue = 0.5;

/**
 * The button that opens the breakdown is laid over the card as a later sibling and does not wrap
 * it, because HTML buttons may not be nested and the overdue button sits inside the card. That
 * button's `relative z-1` lifts it above the cover; without it, its presses would land on the
 * cover and open the breakdown.
 */
export function DebtsSummary({ onOverdue }: { onOverdue: () => void }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // isPartial only puts "≈" before the sum. Which loans have no rial value is told in the sheet,
  // where each of them has its own row.
  const { totalRemaining, paidRatio, isPartial } = useAtomValue(remainingSummaryProvider);
  const dueThisMonth = useAtomValue(dueThisMonthProvider);
  // The button needs a total above leastOverdue, not just above zero: a fraction of 0.3 rial stays
  // hidden, while 1 rial shows.
  const overdue = useAtomValue(overdueInstallmentsProvider);
  const prefs = useAtomValue(installmentPagePrefsProvider);
  // The debt-free line needs both a day from here and the "freedom" feature left visible in the
  // page preferences.
  const debtFreeDay = useAtomValue(debtFreeDayProvider);
  // paidRatio is a fraction and the percent text wants hundredths, so 0.42 is passed as 42.
  // ProgressTrack gets the fraction itself.
  const settled = formatPercent(paidRatio * 100, language);
  const late = money.ofRials(overdue.total);
  return (
    <div className="relative">
      <SumCard
        sum={`${isPartial ? '≈ ' : ''}${money.ofRials(totalRemaining)}`}
        title={t('مانده تا تسویه‌ی کامل', 'Remaining until full settlement', 'المتبقي حتى التسوية الكاملة')}
      >
        <span className="w-full pt-2 pb-8">
          <ProgressTrack color={colorOf('gold')} trackColor={tintOf(colorOf('onHero'), 24)} value={paidRatio} />
        </span>
        <span>{t(`${settled} تسویه شده`, `${settled} settled`, `${settled} تمت التسوية`)}</span>
        {dueThisMonth > 0 && (
          <span>
            {t('قسط این ماه', 'Due this month', 'قسط هذا الشهر')}: <Amount text={money.ofRials(dueThisMonth)} />
          </span>
        )}
        {debtFreeDay && isFeatureVisible(prefs, 'freedom') && <FreeDay day={debtFreeDay} />}
        {overdue.total > leastOverdue && (
          <Button
            className="relative z-1 mt-10 flex min-h-36 items-center gap-6 rounded-full border border-on-hero/30 bg-on-hero/18 px-12 py-6 text-start font-bold"
            onPress={() => {
              tick();
              onOverdue();
            }}
          >
            <Icon color={colorOf('gold')} name="warning_amber" size={16} />
            <span>
              {t(
                `بدهی معوق: ${late} • ${overdue.count} وام`,
                `Overdue balance: ${late} • ${overdue.count === 1 ? '1 loan' : `${overdue.count} loans`}`,
                `الرصيد المتأخر: ${late} • ${overdue.count} قرض`,
              )}
            </span>
            <Icon name="chevron_right" size={16} />
          </Button>
        )}
      </SumCard>
      <Button
        aria-label={breakdownTitle(t)}
        className="absolute inset-0 rounded-24 data-pressed:bg-white/8"
        onPress={() => {
          tick();
          // The sheet is given a component and not ready-made rows, so Breakdown subscribes to the
          // summary itself and does not depend on values captured at the press.
          void showAppSheet(() => <Breakdown />);
        }}
      />
    </div>
  );
}

/**
 * plansWithoutTerms counts the purchases that the date leaves out. The note about them appears
 * from one upwards, so the date is not taken for the end of all debts.
 */
function FreeDay({ day: { lastDueDate, monthsLeft, plansWithoutTerms } }: { day: DebtFreeDay }) {
  const t = useTexts();
  const date = formatJalaliDateLong(lastDueDate, useLanguage());
  // Zero months would read oddly as a count, so 0 becomes "this month", while 5 becomes "5 months
  // to go".
  const left =
    monthsLeft === 0
      ? t('همین ماه', 'this month', 'هذا الشهر')
      : t(`${monthsLeft} ماه دیگر`, `${monthsLeft} months to go`, `بعد ${monthsLeft} أشهر`);
  return (
    <span className="w-full pt-4">
      {t('روز آزادی از اقساط', 'Debt-free day', 'يوم التحرر من الأقساط')}: <b>{date}</b> • {left}
      {plansWithoutTerms > 0 && (
        <span className="block text-label-small opacity-85">
          {t(
            `بدون احتساب ${plansWithoutTerms} خرید قسطی`,
            plansWithoutTerms === 1 ? 'Not counting 1 purchase' : `Not counting ${plansWithoutTerms} purchases`,
            `دون احتساب ${plansWithoutTerms} عملية شراء بالتقسيط`,
          )}
        </span>
      )}
    </span>
  );
}

/**
 * Names both the sheet and the button that opens it. That button has no text inside, so this label
 * is all a screen reader can announce for it.
 */
const breakdownTitle = (t: ReturnType<typeof useTexts>) =>
  t('این عدد از کجا می‌آید؟', 'Where does this number come from?', 'من أين يأتي هذا الرقم؟');

/**
 * Rows with a rial value are shown in rials. A row whose remaining is null falls back to
 * planRemaining in the plan's own currency, so the loan is still listed with a figure although it
 * is not part of the total.
 */
function Breakdown() {
  const t = useTexts();
  const money = useMoney();
  const { rows, totalRemaining } = useAtomValue(remainingSummaryProvider);
  // Null marks a loan that could not be converted; zero is a known value and is not counted. Rows
  // of 500, null and 300 give 1 here, and the warning then speaks of one loan.
  const unknown = rows.filter(({ remaining }) => remaining === null).length;
  return (
    <AppSheetFrame title={breakdownTitle(t)}>
      {unknown > 0 && (
        <p className="pb-10 text-caption text-warning">
          {t(
            `برای ${unknown} وام نرخِ تبدیلِ ارز نداریم، پس در این جمع نیامده است.`,
            `No exchange rate for ${unknown === 1 ? '1 loan' : `${unknown} loans`}, so it is not in this total.`,
            `لا يوجد سعر صرف لـ ${unknown} قرض، لذا لا يشمله هذا المجموع.`,
          )}
        </p>
      )}
      <dl className="divide-y divide-border text-body">
        {rows.map(({ plan, remaining }) => (
          <div className="flex flex-wrap justify-between gap-x-16 py-9" key={plan.id}>
            <dt className="min-w-0 flex-1 basis-[5rem] truncate font-bold">{plan.title || untitledText(t)}</dt>
            <dd className="shrink-0">
              <Amount
                text={remaining === null ? money.own(planRemaining(plan), currencyOf(plan)) : money.ofRials(remaining)}
              />
            </dd>
          </div>
        ))}
        <div className="flex flex-wrap justify-between gap-x-16 py-12 font-black">
          <dt>{t('مجموع', 'Total', 'المجموع')}</dt>
          <dd>
            <Amount text={money.ofRials(totalRemaining)} />
          </dd>
        </div>
      </dl>
    </AppSheetFrame>
  );
}
