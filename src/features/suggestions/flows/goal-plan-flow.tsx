// Leads from how much and by when to how much each month, for one savings goal. Each step is kept at once.
import { useSetAtom } from 'jotai';
import { useState } from 'react';
import { formatNumber, localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { ShadowPanel } from '#core/ui/accent-surfaces.tsx';
import { AmountField } from '#core/ui/amount-field.tsx';
import { ChoiceChip } from '#core/ui/choice-chip.tsx';
import { DateField } from '#core/ui/date-field.tsx';
import { FlowEnd, FlowQuestion } from '#core/ui/flow-pages.tsx';
import { GuidedFlowFrame, showGuidedFlow } from '#core/ui/guided-flow.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { estimateReachDate, monthlyAmounts, remainingOf } from '../logic/goal-plan.ts';
import { declinedGoalPlansProvider } from '../store/record-fixes.ts';
import { useSaving } from './use-saving.ts';

/**
 * The goal handed in is the starting point for the whole flow; it is not looked up again in the
 * collection while the flow is open.
 */
export const showGoalPlanFlow = (goal: Hadaf) =>
  showGuidedFlow((close) => <GoalPlanFlow goal={goal} onClose={close} />);

/**
 * The order here is the order of the pages, and the length is the number of steps in the progress
 * display. The last entry has to stay the end page, since it is the one that never moves the index
 * on.
 */
const steps = ['target', 'monthly', 'done'] as const;

interface StepProps {
  goal: Hadaf;
  busy: boolean;
  /**
   * Takes just the fields the page has changed; the flow merges them into the goal before saving.
   */
  onSave: (part: Partial<Hadaf>) => void;
  onLater: () => void;
}

/**
 * Holds a working copy of the goal, so that the monthly page calculates with the amount and
 * deadline that the first page has just saved.
 */
function GoalPlanFlow({ goal: opened, onClose }: { goal: Hadaf; onClose: () => void }) {
  const t = useTexts();
  const decline = useSetAtom(declinedGoalPlansProvider);
  const [goal, setGoal] = useState(opened);
  const [index, setIndex] = useState(0);
  const { busy, save } = useSaving();
  // The index grows by one with each saved answer, and the end page has no answer to save, so it
  // stays within the list.
  const step = steps[index]!;

  // Shared by the "Later" button, the closing of the frame and the button on the end page. After
  // the monthly step has been saved, the working copy holds a plan above zero and nothing is
  // declined. The negated comparison also counts an amount that reads as NaN as no plan.
  const finish = () => {
    // Who leaves without a plan is not asked again.
    if (!(readAmount(goal.mahaneBarname) > 0)) decline(goal.id);
    onClose();
  };
  const keep = (part: Partial<Hadaf>) => {
    // The whole record is saved, not just the part, so the fields that the flow doesn't ask about
    // are carried over from the working copy.
    const next = { ...goal, ...part };
    void save(
      () => collections.hadaf.save(next),
      () => {
        // The copy and the page change together, in the callback given to save and not beside it.
        // The monthly page reads the deadline from this copy as soon as it appears; moving on with
        // the old copy could hand it a goal without a deadline.
        setGoal(next);
        setIndex(index + 1);
      },
    );
  };
  const props = { goal, busy, onSave: keep, onLater: finish };
  return (
    <GuidedFlowFrame
      color={step === 'done' ? lightColors.success : lightColors.info}
      onClose={finish}
      pageKey={step}
      stepCount={steps.length}
      stepIndex={index}
    >
      {step === 'target' ? (
        <TargetPage {...props} />
      ) : step === 'monthly' ? (
        <MonthlyPage {...props} />
      ) : (
        <FlowEnd
          body={t(
            `برنامه‌ی ماهانه‌ی «${goal.onvan}» ذخیره شد؛ هر وقت خواستی از فرمِ هدف عوضش کن.`,
            `The monthly plan for "${goal.onvan}" is saved; change it any time from the goal form.`,
            `تم حفظ الخطة الشهرية لِـ «${goal.onvan}»؛ يمكنك تغييرها لاحقاً من نموذج الهدف.`,
          )}
          onClose={finish}
          title={t('برنامه ثبت شد', 'Plan saved', 'تم حفظ الخطة')}
        />
      )}
    </GuidedFlowFrame>
  );
}

/**
 * Anything other than 'toman' is shown as rials. It calls a hook, so it has to be called on each
 * render and not inside a condition.
 */
function useUnit({ vahedType }: Hadaf): string {
  const t = useTexts();
  return vahedType === 'toman' ? t('تومان', 'tomans', 'تومان') : t('ریال', 'rials', 'ريال');
}

function TargetPage({ goal, busy, onSave, onLater }: StepProps) {
  const t = useTexts();
  const unit = useUnit(goal);
  // The amount stays text while it is edited, as it is in the record. A stored amount that isn't
  // above zero opens the field blank instead of showing a useless number.
  const [amount, setAmount] = useState(readAmount(goal.meghdar) > 0 ? goal.meghdar : '');
  const [deadline, setDeadline] = useState(() => (goal.tarikhHadaf ? new Date(goal.tarikhHadaf) : null));
  // The main button waits for an amount above zero and a deadline, and the non-null deadline in
  // onAnswer depends on that check. The deadline is stored as an ISO string in UTC.
  return (
    <FlowQuestion
      body={t(
        `اول مقدار و مهلتِ «${goal.onvan}» را تایید کن؛ بعد برنامه‌ی ماهانه را می‌چینیم.`,
        `First confirm the amount and deadline for "${goal.onvan}"; then we'll set the monthly plan.`,
        `أولاً أكّد المبلغ والمهلة لِـ «${goal.onvan}»؛ بعدها نضبط الخطة الشهرية.`,
      )}
      busy={busy}
      icon="flag"
      isReady={readAmount(amount) > 0 && deadline !== null}
      label={t('بعدی', 'Next', 'التالي')}
      onAnswer={() => onSave({ meghdar: amount, tarikhHadaf: deadline!.toISOString() })}
      onOther={onLater}
      title={t('هدف و مهلت', 'Target and deadline', 'الهدف والمهلة')}
    >
      <AmountField
        decimal
        label={t('مقدار', 'Amount', 'المقدار')}
        onChanged={setAmount}
        required
        unit={unit}
        value={amount}
      />
      <DateField label={t('مهلت', 'Deadline', 'الموعد النهائي')} onChanged={setDeadline} value={deadline} />
    </FlowQuestion>
  );
}

function MonthlyPage({ goal, busy, onSave, onLater }: StepProps) {
  const t = useTexts();
  const language = useLanguage();
  const unit = useUnit(goal);
  // Taken once when the page opens, so that the suggested amounts and the estimated date don't
  // shift between two renders.
  const [today] = useState(() => new Date(now()));
  const [choice, setChoice] = useState<'suggested' | 'lighter' | 'custom'>('suggested');
  const [customText, setCustomText] = useState('');
  const remaining = remainingOf(goal);
  // The deadline is present here because the first page can't be answered without one.
  const amounts = monthlyAmounts(remaining, new Date(goal.tarikhHadaf!), today);
  // The two ready-made choices have the same names as the fields of amounts, so the choice serves
  // as the key. The custom one reads the typed text on each render, which keeps the estimate below
  // in step with the typing.
  const monthly = choice === 'custom' ? readAmount(customText) : amounts[choice];
  const reached = estimateReachDate(remaining, monthly, today);
  // The two invisible characters isolate the direction of the date, so that its digits and words
  // don't get reordered inside a sentence that runs the other way. Without a reachable date this
  // stays empty and the other sentence is shown.
  const date = reached && `\u2068${formatJalaliDateLong(reached.date)}\u2069`;
  const money = (amount: number) => localizedDigits(formatNumber(amount, { suffix: unit }), language);
  // The first entry of each row is the value that goes into the choice state, so it has to match
  // that type. The two calculated amounts are shown in the chip itself, and can be compared before
  // one is picked.
  const choices = [
    ['suggested', 'auto_awesome', `${t('پیشنهادی', 'Suggested', 'مقترح')} • ${money(amounts.suggested)}`],
    ['lighter', 'spa', `${t('سبک‌تر', 'Lighter', 'أخف')} • ${money(amounts.lighter)}`],
    ['custom', 'edit', t('دلخواه', 'Custom', 'مخصّص')],
  ] as const;
  // The plan is stored as text and rounded to a whole number: 833333.33 is kept as "833333". The
  // estimate above it uses the amount before rounding.
  return (
    <FlowQuestion
      body={t(
        `با قیمتِ امروز ${money(remaining)} مانده تا «${goal.onvan}».`,
        `${money(remaining)} left to reach "${goal.onvan}" at today's price.`,
        `بسعر اليوم تبقّى ${money(remaining)} للوصول إلى «${goal.onvan}».`,
      )}
      busy={busy}
      icon="savings"
      isReady={monthly > 0}
      label={t('بعدی', 'Next', 'التالي')}
      onAnswer={() => onSave({ mahaneBarname: String(Math.round(monthly)) })}
      onOther={onLater}
      title={t('ماهی چقدر کنار بگذاری؟', 'How much monthly?', 'كم تدخر شهرياً؟')}
    >
      <div className="flex flex-wrap justify-center gap-8">
        {choices.map(([key, icon, label]) => (
          <ChoiceChip icon={icon} key={key} label={label} onPress={() => setChoice(key)} selected={key === choice} />
        ))}
      </div>
      {choice === 'custom' && (
        <AmountField
          decimal
          label={t('برنامه‌ی ماهانه', 'Monthly plan', 'الخطة الشهرية')}
          onChanged={setCustomText}
          unit={unit}
          value={customText}
        />
      )}
      <ShadowPanel>
        <p className="text-center text-body">
          {reached
            ? localizedDigits(
                t(
                  `با این برنامه ${reached.months} ماه دیگه، ${date}`,
                  `At this pace, ${reached.months} months away, ${date}`,
                  `بهذه الوتيرة بعد ${reached.months} أشهر، ${date}`,
                ),
                language,
              )
            : t('با این عدد به هدف نمی‌رسی', "You won't reach the goal at this amount", 'بهذا المبلغ لن تصل إلى الهدف')}
        </p>
      </ShadowPanel>
    </FlowQuestion>
  );
}
