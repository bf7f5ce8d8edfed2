// Leads from how much and by when to how much each month, for one savings goal. Each step is kept at once.
import { useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import { paydayProvider } from '#core/live/facts.ts';
import { plannedMonthly } from '#core/model/goals/goal.ts';
import { moneyInRials } from '#core/model/goals/units.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ShadowPanel } from '#core/ui/cards/accent-surfaces.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { FlowEnd, FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { GuidedFlowFrame } from '#core/ui/pages/guided-flow.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { englishMonths } from '../logic/english-months.ts';
import { monthlyAmounts } from '../logic/goal-plan.ts';
import { dayAfterPayday, sortedDays } from '../logic/reminder-days.ts';
import { changeGoal } from '../store/changes.ts';
import { goalValueOf, paceWithPlanOf } from '../store/goals.ts';
import { declinedPlansProvider } from '../store/plans.ts';
import { usePlainQuantities } from '../store/quantities.ts';
import { amountLabel, monthlyPlanLabel } from './texts.ts';

/**
 * What the flow hands to its question pages. `onSave` takes only the fields that page changes,
 * keeps them and moves on. `onLater` leaves the whole flow on the first two pages, but on the
 * reminder page it is replaced by a plain step forward.
 */
interface StepProps {
  goal: Hadaf;
  busy: boolean;
  onSave: (part: Partial<Hadaf>) => void;
  onLater: () => void;
}

/**
 * Holds the goal and the position in the flow; the pages keep only their unsaved input. An answer
 * travels up through `keep`, is written with `changeGoal`, and comes back down as the new `goal`
 * of the next page.
 */
export function GoalPlanFlow({ goal: opened, onClose }: { goal: Hadaf; onClose: () => void }) {
  const t = useTexts();
  const decline = useSetAtom(declinedPlansProvider);
  // Decides whether the reminder page exists at all: without a day for it, the flow has one step
  // fewer.
  const reminderDay = dayAfterPayday(useAtomValue(paydayProvider));
  // A copy of its own, because later pages build on earlier answers: the monthly page needs the
  // amount and deadline just kept, not those the goal was opened with.
  const [goal, setGoal] = useState(opened);
  const [index, setIndex] = useState(0);
  const { busy, save } = useSaving();
  // Four steps with a reminder day, three without. The list is worked out on each render, so it
  // can change length while the flow is open.
  const steps = ['target', 'monthly', ...(reminderDay ? (['reminder'] as const) : []), 'done'] as const;
  // The clamp covers a list that shrinks. At index 3 of four steps, losing the reminder day leaves
  // three, and min(3, 2) = 2 still shows 'done' instead of reading past the end.
  const step = steps[Math.min(index, steps.length - 1)]!;

  // Serves as the way out for the frame, for "later" on the first two pages and for the last page.
  // It looks at the held goal, so a monthly plan kept a moment ago already counts here.
  const finish = () => {
    // Who leaves without a plan is not asked again.
    if (plannedMonthly(goal) === 0) decline(goal.id);
    onClose();
  };
  const next = () => setIndex(index + 1);
  // Writes one page's answer and then moves on. `kept` carries the result of `changeGoal` from the
  // first function to the second, since `save` is given the two separately.
  const keep = (part: Partial<Hadaf>) => {
    let kept = goal;
    void save(
      async () => {
        // Changes start from the held goal rather than `opened`, so each step adds to what the
        // earlier steps kept.
        kept = await changeGoal(goal, part);
      },
      () => {
        // The new goal goes into state together with the step forward, as the next page calculates
        // from it.
        setGoal(kept);
        next();
      },
    );
  };
  // Shared by the three question pages. The reminder page sets its own `onLater` after the spread,
  // which is why that one wins; its `day` can be asserted because the step is listed only when
  // there is a day.
  const props = { goal, busy, onSave: keep, onLater: finish };
  return (
    <GuidedFlowFrame
      color={step === 'done' ? lightColors.success : lightColors.info}
      onClose={finish}
      pageKey={step}
      stepCount={steps.length}
      stepIndex={index}
    >
      {step === 'target' && <TargetPage {...props} />}
      {step === 'monthly' && <MonthlyPage {...props} />}
      {step === 'reminder' && <ReminderPage {...props} day={reminderDay!} onLater={next} />}
      {step === 'done' && (
        <FlowEnd
          scene={{ name: 'savingsJar', share: 0.3 }}
          body={t(
            `برنامه‌ی ماهانه‌ی «${goal.onvan}» ذخیره شد؛ هر وقت خواستی از فرمِ هدف عوضش کن.`,
            `The monthly plan for “${goal.onvan}” is saved; change it any time from the goal form.`,
            `تم حفظ الخطة الشهرية لِـ «${goal.onvan}»؛ يمكنك تغييرها لاحقًا من نموذج الهدف.`,
          )}
          onClose={finish}
          title={t('برنامه ثبت شد', 'Plan saved', 'تم حفظ الخطة')}
        />
      )}
    </GuidedFlowFrame>
  );
}

/**
 * Asks for amount and deadline first, since the pace on the next page depends on both. The input
 * stays local until the answer sends the two in one change.
 */
function TargetPage({ goal, busy, onSave, onLater }: StepProps) {
  const t = useTexts();
  const unit = usePlainQuantities().unitOf(goal);
  const { progress } = useAtomValue(goalValueOf(goal.id));
  // An amount that does not read as more than zero starts as a blank field instead of a figure to
  // delete. This initial value is taken once, when the page appears; later changes to the goal do
  // not reach the field.
  const [amount, setAmount] = useState(readAmount(goal.meghdar) > 0 ? goal.meghdar : '');
  // The stored date becomes a `Date` for the field and goes back as an ISO string when answered.
  // `isReady` demands a date, and the `!` in `onAnswer` leans on that, so the two conditions must
  // stay together.
  const [deadline, setDeadline] = useState(() => (goal.tarikhHadaf ? new Date(goal.tarikhHadaf) : null));
  return (
    <FlowQuestion
      body={t(
        `اول مقدار و مهلتِ «${goal.onvan}» را تأیید کن؛ بعد برنامه‌ی ماهانه را می‌چینیم.`,
        `First confirm the amount and deadline for “${goal.onvan}”; then we’ll set the monthly plan.`,
        `أولًا أكّد المبلغ والمهلة لِـ «${goal.onvan}»؛ بعدها نضبط الخطة الشهرية.`,
      )}
      busy={busy}
      icon="flag"
      scene={{ name: 'goalBehind', facts: { share: progress }, share: 0.2 }}
      isReady={readAmount(amount) > 0 && deadline !== null}
      label={t(...words.next)}
      onAnswer={() => onSave({ meghdar: amount, tarikhHadaf: deadline!.toISOString() })}
      onOther={onLater}
      title={t('هدف و مهلت', 'Target and deadline', 'الهدف والمهلة')}
    >
      <AmountField label={amountLabel(t)} onChanged={setAmount} required unit={unit} value={amount} />
      <DateField label={t('مهلت', 'Deadline', 'الموعد النهائي')} onChanged={setDeadline} value={deadline} />
    </FlowQuestion>
  );
}

/**
 * Works out a monthly amount in the goal's own unit and shows at once when the goal would be
 * reached with it. Switching between the choices does not clear the custom text, which is held
 * separately.
 */
function MonthlyPage({ goal, busy, onSave, onLater }: StepProps) {
  const t = useTexts();
  const language = useLanguage();
  const quantities = usePlainQuantities();
  const { saved, progress } = useAtomValue(goalValueOf(goal.id));
  const [choice, setChoice] = useState<'suggested' | 'lighter' | 'custom'>('suggested');
  const [customText, setCustomText] = useState('');
  // More saved than the target counts as nothing left: a target of 100 with 120 saved gives 0, not
  // -20.
  const remaining = Math.max(readAmount(goal.meghdar) - saved, 0);
  const paceWith = useAtomValue(paceWithPlanOf(goal.id));
  // Asks for the pace with a plan of zero, because what is needed must not depend on the choice
  // made on this page. There may be no pace at all, hence the `?.`.
  const needed = paceWith('0')?.neededMonthly;
  // Turns the needed sum from rials into the goal's unit. If 30,000,000 rials are needed and one
  // unit is worth 10,000,000, the amounts start from 3. Without a needed sum, or with zero, they
  // start from all that remains, which is already in that unit.
  const amounts = monthlyAmounts(needed ? needed / moneyInRials(1, goal) : remaining);
  // The keys 'suggested' and 'lighter' are read straight from `amounts`, so the names of the
  // choices must match its fields.
  const monthly = choice === 'custom' ? readAmount(customText) : amounts[choice];
  // Zero skips the forecast, and both that and a missing pace fall through to the empty object, so
  // there is something to take apart. The amount is rounded just as in `onAnswer`, so the date
  // shown belongs to the plan that is kept: 12.4 is forecast and stored as 12.
  const { monthsLeft, date: reached } = (monthly > 0 && paceWith(String(Math.round(monthly)))) || {
    monthsLeft: 0,
    date: null,
  };
  // Stays null when no date is reached; the panel below then says that the amount does not lead to
  // the goal.
  const date = reached && formatJalaliDateLong(reached, language);
  const money = (amount: number) => quantities.write(amount, goal);
  // The first entry of each is the value `setChoice` receives. The two worked-out choices show
  // their amount on the chip, while the custom one opens a field instead.
  const choices = [
    ['suggested', 'auto_awesome', `${t('پیشنهادی', 'Suggested', 'مقترح')} • ${money(amounts.suggested)}`],
    ['lighter', 'spa', `${t('سبک‌تر', 'Lighter', 'أخف')} • ${money(amounts.lighter)}`],
    ['custom', 'edit', t('دلخواه', 'Custom', 'مخصّص')],
  ] as const;
  return (
    <FlowQuestion
      body={t(
        `با قیمتِ امروز ${money(remaining)} مانده تا «${goal.onvan}».`,
        `${money(remaining)} left to reach “${goal.onvan}” at today’s price.`,
        `بسعر اليوم تبقّى ${money(remaining)} للوصول إلى «${goal.onvan}».`,
      )}
      busy={busy}
      icon="savings"
      scene={{ name: 'goalRing', facts: { share: progress }, share: 0.22 }}
      isReady={monthly > 0}
      label={t(...words.next)}
      onAnswer={() => onSave({ mahaneBarname: String(Math.round(monthly)) })}
      onOther={onLater}
      title={t('ماهی چقدر کنار بگذاری؟', 'How much monthly?', 'كم تدخر شهريًا؟')}
    >
      <div className="flex flex-wrap justify-center gap-8">
        {choices.map(([key, icon, label]) => (
          <ChoiceChip icon={icon} key={key} label={label} onPress={() => setChoice(key)} selected={key === choice} />
        ))}
      </div>
      {choice === 'custom' && (
        <AmountField
          label={monthlyPlanLabel(t)}
          onChanged={setCustomText}
          unit={quantities.unitOf(goal)}
          value={customText}
        />
      )}
      <ShadowPanel>
        <p className="text-center text-body">
          {reached
            ? t(
                `با این برنامه ${monthsLeft ?? 0} ماه دیگه، ${date}`,
                `At this pace, ${englishMonths(monthsLeft ?? 0)} away, ${date}`,
                `بهذه الوتيرة بعد ${monthsLeft ?? 0} أشهر، ${date}`,
              )
            : t('با این عدد به هدف نمی‌رسی', 'You won’t reach the goal at this amount', 'بهذا المبلغ لن تصل إلى الهدف')}
        </p>
      </ShadowPanel>
    </FlowQuestion>
  );
}

/**
 * Offers one more day of reminders. The days the goal already has are spread into the answer,
 * because sending `day` alone would replace them. Declining here still leads to the last page, as
 * the plan itself has been kept by then.
 */
function ReminderPage({ goal, busy, day, onSave, onLater }: StepProps & { day: string }) {
  const t = useTexts();
  return (
    <FlowQuestion
      body={t(
        `روزِ ${day} هر ماه، فردای حقوق، یادت بیاوریم واریز کنی؟`,
        `Remind you to save on day ${day} of each Persian month, right after payday?`,
        `نذكّرك بالادخار في اليوم ${day} من كل شهر فارسي، بعد الراتب مباشرة؟`,
      )}
      busy={busy}
      icon="notifications_active"
      scene={{ name: 'hadafDue', share: 0.2 }}
      label={t('بله، یادم بیار', 'Yes, remind me', 'نعم ذكّرني')}
      onAnswer={() => onSave({ yadavariRuzha: sortedDays([...goal.yadavariRuzha, day]) })}
      onOther={onLater}
      otherLabel={t(...words.notNow)}
      title={t('یادآوریِ روزِ حقوق', 'Payday reminder', 'تذكير يوم الراتب')}
    >
      {null}
    </FlowQuestion>
  );
}
