// How the money of this month is divided, and how much of the division came true so far.
import { useAtom, useAtomValue } from 'jotai';
import { Suspense, useState } from 'react';
import { AnswerView } from '#core/live/answer-view.tsx';
import { isCutOffProvider } from '#core/live/connection-status.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import type { PlanProgress } from '#core/model/plan/month-answer.ts';
import { useMoney, useServerText } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { ApiException, notOffered, type Offered } from '#core/network/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { NotesBox } from '#core/ui/cards/notes-box.tsx';
import { showSaveFailure, showToast } from '#core/ui/messages/toast.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { DayAllowance } from '#features/pulse/index.ts';
import { amountOfLine, canMove, planStepOf, restOf, withEdit } from '../../logic/division.ts';
import type { MonthPlan, PlanAmounts } from '../../logic/month-plan.ts';
import { confirmPlan, monthPlanProvider, planProgressProvider } from '../../store/month-plan.ts';
import { PlanPage } from '../plan-page.tsx';
import { checkinTitle, noPlansText, planTitle } from '../texts.ts';
import { Obligations, WithoutShare } from './fixed-lines.tsx';
import { IncomeCard } from './income-card.tsx';
import { LineCard } from './line-card.tsx';
import { lineColors } from './line-looks.ts';
import { Notice } from './notice.tsx';
import { ProgressCard } from './progress-card.tsx';

/**
 * Holds the person's unsaved moves together with the plan they began from. The two travel as one
 * value, so clearing the edits also forgets the opened plan, and the next move starts from
 * whatever plan is shown then.
 */
interface Work {
  readonly edits: PlanAmounts;
  /** The plan in which the first line was moved; another phone may have saved a newer one since. */
  readonly opened?: MonthPlan;
}

/**
 * One shared object stands for "nothing moved". Reset, a finished save and an emptied edit set go
 * back to this very object, so setting it again when it is already in place changes nothing for
 * React.
 */
const unchanged: Work = { edits: {} };

/**
 * A plan still loading, or not offered, does not count as over, and neither does a cycle without
 * an end date. The comparison is strict, so the last day still belongs to the cycle: with an end
 * at day number 100, the plan holds on day 100 and is over on day 101.
 */
const isOver = (plan: Offered<MonthPlan> | undefined, today: number) =>
  plan !== undefined && plan !== notOffered && plan.cycle.to !== null && dayNumber(plan.cycle.to) < dayNumber(today);

/**
 * Keeps the edits here rather than in Division, because the footer buttons and the lines need the
 * same set: Division reports a new set, ConfirmButton judges it, and save sends it.
 */
export function MonthPlanScreen() {
  const t = useTexts();
  const [latest, renew] = useAtom(monthPlanProvider);
  const [today, isCutOff] = [useAtomValue(todayProvider), useAtomValue(isCutOffProvider)];
  // Last month's plan is not this month's: the new one is on its way, or cannot be had.
  const snapshot = isOver(latest.value, today)
    ? { value: undefined, error: isCutOff ? ({ kind: 'network' } as const) : undefined }
    : latest;
  // Just the value of the progress is taken, not its error. When it cannot be loaded the plan
  // still shows, merely without the section on the cycle so far.
  const [{ value: progress }, renewProgress] = useAtom(planProgressProvider);
  const [work, setWork] = useState(unchanged);
  const { edits } = work;
  const [busy, setBusy] = useState(false);
  // Folds "not offered" into undefined for the footer, which then needs a single check. AnswerView
  // still gets the unfolded snapshot, as it has a text of its own for that case.
  const plan = snapshot.value === notOffered ? undefined : snapshot.value;

  // Sends the edits along with the plan in which the first line was moved, or the plan on screen
  // when nothing was moved and it is simply being confirmed. On a failed answer the edits stay, so
  // the person can press again. The clearing after success compares by identity: onEdited makes a
  // new object when a line is moved, so a work that is no longer the one sent is kept.
  const save = async (held: MonthPlan) => {
    setBusy(true);
    const answer = await confirmPlan(work.opened ?? held, edits);
    setBusy(false);
    if (!answer.ok) return showSaveFailure(new ApiException(answer.error));
    tick('medium');
    // What was moved meanwhile is not saved yet.
    setWork((held) => (held === work ? unchanged : held));
    showToast({
      kind: 'success',
      icon: 'event_available',
      title: t('برنامه‌ی این ماه ذخیره شد', 'This month’s plan is saved', 'تم حفظ خطة هذا الشهر'),
    });
  };
  // The buttons stand outside AnswerView, so they check the plan themselves. Reset waits while a
  // save is running, and it is also off when there is nothing to take back. Pulling down renews
  // plan and progress together and ends when both have answered, while the retry inside AnswerView
  // renews the plan alone.
  return (
    <PlanPage
      buttons={
        // Without a known income there is nothing to divide, and zeros must not stand when it becomes known.
        plan && plan.incomeRial > 0 && plan.lines.length > 0
          ? [
              <ConfirmButton busy={busy} edits={edits} key="confirm" onPress={() => void save(plan)} plan={plan} />,
              <AppButton
                disabled={busy || Object.keys(edits).length === 0}
                fullWidth
                id="plan.reset"
                key="reset"
                label={t('بازگردانی', 'Reset', 'استعادة')}
                onPress={() => setWork(unchanged)}
                variant="light"
              />,
            ]
          : undefined
      }
      onRefresh={() => Promise.all([renew('now'), renewProgress('now')])}
      title={planTitle(t)}
    >
      <AnswerView notOfferedText={noPlansText(t)} onRetry={() => void renew('now')} snapshot={snapshot}>
        {(held) => (
          <Division
            edits={edits}
            onEdited={(next) =>
              setWork(({ opened = held }) => (Object.keys(next).length > 0 ? { edits: next, opened } : unchanged))
            }
            plan={held}
            progress={progress === notOffered ? undefined : progress}
          />
        )}
      </AnswerView>
    </PlanPage>
  );
}

interface ConfirmButtonProps {
  plan: MonthPlan;
  edits: PlanAmounts;
  busy: boolean;
  onPress: () => void;
}

/**
 * Picks one of three faces from the plan and the edits: confirmed, changes to save on a saved
 * plan, or a first confirmation.
 */
function ConfirmButton({ plan, edits, busy, onPress }: ConfirmButtonProps) {
  const t = useTexts();
  // A confirmed plan counts as confirmed only while it is untouched. A single edit brings back the
  // active button, and Reset returns it to the confirmed look.
  const isConfirmed = plan.isConfirmed && Object.keys(edits).length === 0;
  const label = isConfirmed
    ? t('برنامه تأیید شده', 'Plan confirmed', 'الخطة مؤكدة')
    : plan.saved
      ? t('ذخیره‌ی تغییرات', 'Save changes', 'حفظ التغييرات')
      : t('تأییدِ برنامه', 'Confirm plan', 'تأكيد الخطة');
  // A division that exceeds the income cannot be sent: one rial too many is enough to disable the
  // button. Division shows the notice that says by how much, as long as some line can be lowered.
  return (
    <AppButton
      disabled={isConfirmed || restOf(plan, edits).over > 0}
      fullWidth
      icon={isConfirmed ? 'verified' : 'check'}
      id="plan.confirm"
      label={label}
      loading={busy}
      onPress={onPress}
      variant={isConfirmed ? 'success' : 'primary'}
    />
  );
}

/**
 * The progress is undefined while it loads, when it failed and when it is not offered. The
 * callback takes the complete new set of edits, not just the line that changed, because the screen
 * replaces the old set with it.
 */
interface DivisionProps {
  plan: MonthPlan;
  progress: PlanProgress | undefined;
  edits: PlanAmounts;
  onEdited: (edits: PlanAmounts) => void;
}

/**
 * Computes what is shown from the plan and the edits on each render and stores nothing itself, so
 * a moved line, the free rest, the income segments and the notices cannot drift apart.
 */
function Division({ plan, progress, edits, onEdited }: DivisionProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const textOf = useServerText();
  const { lines, incomeRial: income, shortfallRial: shortfall, honesty, dataAccuracy } = plan;
  const { free, over } = restOf(plan, edits);
  // The colours are worked out for the whole list at once and looked up by line key below. That
  // lookup asserts a result, so lineColors has to return an entry for every line it is given.
  const colors = lineColors(lines, useAtomValue(categoriesByIdProvider));
  // The free line takes its value from the rest, not from the plan, so it shrinks or grows as soon
  // as another line is moved.
  const shown = lines.map((line) => ({
    line,
    color: colors.get(line.key)!,
    value: line.kind === 'free' ? free : amountOfLine(plan, edits, line),
  }));
  // Movable lines with no room at all: at value 0 and free 0 a card could offer nothing to choose,
  // so the line is gathered here. At value 0 and free 500 it gets a card that reaches 500. The
  // filter for the cards tests the exact opposite; change both together, or a line shows twice or
  // not at all.
  const withoutShare = shown.filter(({ line, value }) => canMove(line) && value + free <= 0).map(({ line }) => line);
  // True when at least one movable line stands above zero. The advice to lower a line depends on
  // it, since it could not be followed otherwise.
  const canLower = shown.some(({ line, value }) => canMove(line) && value > 0);
  const [lacking, tooMuch] = [money.ofRials(shortfall), money.ofRials(over)];
  // Tests for null rather than for a falsy number, so an accuracy of 0 is still formatted and only
  // an absent one drops the headline.
  const accuracy = dataAccuracy !== null && formatPercent(dataAccuracy, language);
  // A movable card may rise to its own value plus the free rest: at 300 with 200 free the most is
  // 500, which uses up the rest. Fixed lines get no change handler and their own value as the
  // most. Without income, only obligations justify the heading. DayAllowance has its own Suspense
  // so that waiting for it does not hold back the division.
  return (
    <div className="flex flex-col gap-10">
      <IncomeCard
        plan={plan}
        segments={shown.map(({ line, color, value }) => ({ key: line.key, title: textOf(line.title), value, color }))}
      />
      <Suspense>
        <DayAllowance />
      </Suspense>
      {shortfall > 0 && (
        <Notice
          icon="water_drop"
          text={t(
            `درآمدِ این دوره حدودِ ${lacking} کمتر از تعهدها و ضروری‌هاست؛ فعلاً سهمی برای هدف‌ها نمی‌مونه.`,
            `This cycle’s income is about ${lacking} short of obligations and essentials; nothing is left for goals for now.`,
            `دخل هذه الدورة أقل بنحو ${lacking} من الالتزامات والضروريات؛ لا يبقى شيء للأهداف حاليًا.`,
          )}
          tone="warning"
        />
      )}
      {over > 0 && canLower && (
        <Notice
          icon="balance"
          text={t(
            `${tooMuch} بیشتر از درآمد تقسیم کردی؛ یکی از خط‌ها رو کم کن.`,
            `You split ${tooMuch} more than your income; lower one of the lines.`,
            `وزعت ${tooMuch} أكثر من دخلك؛ خفّض أحد البنود.`,
          )}
          tone="warning"
        />
      )}
      {(income > 0 ? lines : lines.filter(({ kind }) => kind === 'obligation')).length > 0 && (
        <SectionHeading icon="stacked_bar_chart" title={t('تقسیمِ پول', 'Money split', 'تقسيم المال')} />
      )}
      {lines
        .filter(({ kind }) => kind === 'obligation')
        .map((line) => (
          <Obligations income={income} key={line.key} line={line} />
        ))}
      {shown
        .filter(({ line, value }) => line.kind === 'free' || (canMove(line) && value + free > 0))
        .map(({ line, color, value }) => (
          <LineCard
            color={color}
            income={income}
            key={line.key}
            line={line}
            most={canMove(line) ? value + free : value}
            onChanged={canMove(line) ? (amount) => onEdited(withEdit(plan, edits, line, amount)) : undefined}
            step={planStepOf(income)}
            value={value}
          />
        ))}
      {income > 0 && withoutShare.length > 0 && <WithoutShare canLower={canLower} lines={withoutShare} />}
      {progress && progress.lines.length > 0 && <Progress progress={progress} />}
      <NotesBox
        headline={
          accuracy ? t(`دقتِ داده: ${accuracy}`, `Data accuracy: ${accuracy}`, `دقة البيانات: ${accuracy}`) : undefined
        }
        notes={[...honesty, ...(progress?.honesty ?? [])].map(textOf)}
      />
    </div>
  );
}

/**
 * Rendered only when the progress has lines, so the heading never stands above an empty card. The
 * praising sentence is optional, while the way to the check-in is always offered here.
 */
function Progress({ progress }: { progress: PlanProgress }) {
  const t = useTexts();
  const textOf = useServerText();
  const { dayOfCycle: day, cycleDays: days, positive } = progress;
  return (
    <>
      <SectionHeading
        icon="timeline"
        title={t('این دوره تا امروز', 'This cycle so far', 'هذه الدورة حتى الآن')}
        trailing={
          <span className="text-caption text-text-muted">
            {t(`روزِ ${day} از ${days}`, `Day ${day} of ${days}`, `اليوم ${day} من ${days}`)}
          </span>
        }
      />
      <ProgressCard progress={progress} />
      {positive && <Notice icon="celebration" text={textOf(positive)} tone="success" />}
      <AppButton
        fullWidth
        icon="event_repeat"
        label={checkinTitle(t)}
        onPress={() => void pushRoute('/app/checkin')}
        variant="light"
      />
    </>
  );
}
