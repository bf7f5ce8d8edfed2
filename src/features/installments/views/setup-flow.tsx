// Asks for what an installment plan lacks to be followed by itself, one question at a time. Each answer is kept at once.

import { useAtomValue, useSetAtom } from 'jotai';
import { type ReactNode, useEffect, useState } from 'react';
import { reminderPrefsProvider } from '#core/live/reminder-preferences.ts';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { words } from '#core/model/words.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { pushRoute } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { PersianMonthNote } from '#core/ui/fields/persian-month-note.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { FlowEnd, FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { FlowChoiceTile, GuidedFlowFrame, showGuidedFlow } from '#core/ui/pages/guided-flow.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { AccountPickerField } from '#features/accounts/index.ts';
import { guessCounterparty, monthlyTerms, needsSetup, type SetupStep, setupSteps } from '../logic/setup.ts';
import { suggestTerms } from '../logic/suggested-terms.ts';
import { monthlyTermsText, parties, suggestedText } from '../logic/texts.ts';
import { changePlan } from '../store/changes.ts';
import { declinedSetupsProvider, plansProvider } from '../store/plans.ts';

/**
 * Passes on only the id of the plan. The flow looks the record up again on each render, so answers
 * kept along the way show in the later questions, which the object given here would not reflect.
 */
export const showInstallmentSetupFlow = (plan: Aghsat) =>
  showGuidedFlow((close) => <InstallmentSetupFlow id={plan.id} onClose={close} />);

/**
 * What the flow hands to each question page. A page holds its unsaved answer in its own state and
 * reports through the callbacks; writing to the store and choosing the next page stay with the
 * flow.
 */
interface StepProps {
  plan: Aghsat;
  busy: boolean;
  /**
   * Takes only the fields that the question is about. The flow gives them to changePlan and moves
   * on through the callback it hands to save.
   */
  onSave: (part: Partial<Aghsat>) => void;
  /**
   * Puts off this one question: the plan is marked as declined, but the flow goes on to the next
   * step instead of closing.
   */
  onLater: () => void;
  /** Goes on without anything to keep. */
  onNext: () => void;
}

/**
 * Leaving 'done' out of the key type makes the compiler demand a page for each real question, so a
 * new SetupStep does not build until it has one here. 'done' is drawn by the flow itself as the
 * end page.
 */
const pages: Readonly<Record<Exclude<SetupStep, 'done'>, (props: StepProps) => ReactNode>> = {
  taraf: CounterpartyPage,
  terms: TermsPage,
  account: AccountPage,
  sync: TransactionsPage,
  reminder: ReminderPage,
};

/**
 * Keeps no current page of its own. The page follows from the stored plan and the steps already
 * passed, both read again on each render. Moving on therefore relies on setupSteps leaving out
 * what is in passed, above all for the reminder, which changes nothing in the plan.
 */
function InstallmentSetupFlow({ id, onClose }: { id: string; onClose: () => void }) {
  const t = useTexts();
  // Undefined both when the provider has no list and when the id is not in it; either case closes
  // the flow.
  const plan = useAtomValue(plansProvider)?.find((found) => found.id === id);
  const decline = useSetAtom(declinedSetupsProvider);
  // The steps gone through in this opening, answered or put off, in order. It is local state, so a
  // flow opened again starts with an empty list.
  const [passed, setPassed] = useState<readonly SetupStep[]>([]);
  const { busy, save } = useSaving();
  const isGone = !plan;
  // Closing changes state outside this component, so it waits for an effect instead of happening
  // during render. It calls onClose and not finish, because there is no plan left to decline.
  // Depending on the boolean keeps ordinary edits to the plan from running it again.
  useEffect(() => {
    if (isGone) onClose();
  }, [isGone, onClose]);
  // Must stay below the hooks, which have to run in the same order on each render, also on the one
  // where the plan has disappeared.
  if (!plan) return null;

  const steps = setupSteps(plan, passed);
  // The assertion relies on setupSteps returning at least one entry, with 'done' left when no
  // question is. For the progress shown, one passed step and three remaining entries give index 1
  // of 4.
  const step = steps[0]!;
  // Shared by the frame's close and the end page, so both ways out apply the same check. It tests
  // the plan as last stored, which means answers already kept count.
  const finish = () => {
    // Who leaves it incomplete is not asked again.
    if (needsSetup(plan)) decline(id);
    onClose();
  };
  // Uses the step and list of the render it was made in. A save that ends after the plan has
  // changed thus still adds the question that was answered, not the one that now comes first. Two
  // calls from the same render add the step once.
  const pass = () => setPassed([...passed, step]);
  // Undefined stands for the end page and also picks the success colour. The capital letter is
  // needed for JSX to treat the variable as a component.
  const Page = step === 'done' ? undefined : pages[step];
  return (
    <GuidedFlowFrame
      color={Page ? lightColors.info : lightColors.success}
      onClose={finish}
      pageKey={step}
      stepCount={passed.length + steps.length}
      stepIndex={passed.length}
    >
      {Page ? (
        <Page
          busy={busy}
          onLater={() => {
            decline(id);
            // Needed although nothing was saved: without it the same question would stay first in
            // the list.
            pass();
          }}
          onNext={pass}
          onSave={(part) => void save(() => changePlan(plan, part), pass)}
          plan={plan}
        />
      ) : (
        <FlowEnd
          scene={{ name: 'covered', share: 0.36 }}
          body={t(
            `قسطِ ${plan.title} کامل‌تر شد؛ از این به بعد پیگیری‌اش خودکارتر است.`,
            `${plan.title} is more complete now; tracking it is more automatic from here on.`,
            `أصبح قسط ${plan.title} أكمل؛ ومتابعته من الآن أكثر تلقائية.`,
          )}
          onClose={finish}
          title={t('تمام شد', 'All set', 'تم')}
        />
      )}
    </GuidedFlowFrame>
  );
}

/**
 * Offers a guess that counts as the answer until a tile is pressed. With a guess of 'store' the
 * page is ready at once, and confirming saves 'store'; pressing another tile replaces it and
 * removes the note about the suggestion.
 */
function CounterpartyPage({ plan, busy, onSave, onLater }: StepProps) {
  const t = useTexts();
  const guess = guessCounterparty(plan);
  // Null means that no tile has been pressed. It is kept apart from the guess so the page can tell
  // a choice from a suggestion.
  const [picked, setPicked] = useState<Aghsat['tarafNoe']>(null);
  const chosen = picked ?? guess;
  return (
    <FlowQuestion
      body={t(
        'تا بدانیم این قسط را چطور پیگیری کنیم، اول باید بدانیم طرفِ قسط بانک است یا شخص یا فروشگاه.',
        'To track this installment well, we first need to know whether it’s a bank, a person, or a store.',
        'لنتابع هذا القسط جيدًا، علينا أولًا أن نعرف هل هو لبنك أم لشخص أم لمتجر.',
      )}
      busy={busy}
      isReady={chosen !== undefined}
      icon="question_mark"
      scene={{ name: 'installment' }}
      onOther={onLater}
      onAnswer={() => onSave({ tarafNoe: chosen! })}
      title={t(`قسطِ ${plan.title} از کجاست؟`, `Who is ${plan.title} owed to?`, `لمن قسط ${plan.title}؟`)}
    >
      <div className="flex gap-10">
        {parties(t).map(({ key, icon, label }) => (
          <FlowChoiceTile
            icon={icon!}
            key={key}
            label={label}
            onPress={() => setPicked(key)}
            selected={key === chosen}
          />
        ))}
      </div>
      {!picked && guess && <p className="text-center text-caption opacity-80">{suggestedText(t)}</p>}
    </FlowQuestion>
  );
}

/**
 * Asks for the amount and the due day together, since monthlyTerms builds the saved part from
 * both, along with the current time.
 */
function TermsPage({ plan, busy, onSave, onLater }: StepProps) {
  const t = useTexts();
  const terms = plan.aghsatShakhs;
  // Held as text, the way the field edits it. readAmount is used here only to require an amount
  // above zero before the answer can be given.
  const [monthly, setMonthly] = useState(terms?.mablaghMahane ?? '');
  // A stored due day wins, then the day suggested from the plan, then 1. With nothing stored and a
  // suggestion of 5, the stepper starts at 5. The function form runs this only on the first
  // render, so later renders do not overwrite the user's change.
  const [day, setDay] = useState(() => terms?.ruzSarresid ?? suggestTerms(plan).day ?? 1);
  return (
    <FlowQuestion
      body={monthlyTermsText(t)}
      busy={busy}
      isReady={readAmount(monthly) > 0}
      icon="payments"
      scene={{ name: 'installment', share: 0.2 }}
      onOther={onLater}
      onAnswer={() => onSave(monthlyTerms(plan, monthly, day, now()))}
      title={t(
        `قسطِ ماهانه‌ی ${plan.title} چقدر است؟`,
        `What’s the monthly installment for ${plan.title}?`,
        `كم القسط الشهري لـ ${plan.title}؟`,
      )}
    >
      <MoneyField
        currencyId={plan.currencyId}
        label={t('قسطِ ماهانه', 'Monthly installment', 'القسط الشهري')}
        onChanged={setMonthly}
        value={monthly}
      />
      <div>
        <NumberStepper
          label={t('روزِ سررسید در ماه', 'Due day of the month', 'يوم الاستحقاق في الشهر')}
          max={31}
          min={1}
          onChanged={setDay}
          value={day}
        />
        <PersianMonthNote />
      </div>
    </FlowQuestion>
  );
}

/**
 * Suggests no account: the answer stays blocked while accountId is null, so one must be picked or
 * the question put off.
 */
function AccountPage({ plan, busy, onSave, onLater }: StepProps) {
  const t = useTexts();
  const [accountId, setAccountId] = useState<string | null>(null);
  return (
    <FlowQuestion
      body={t(
        'یک بار بگو تا برداشت‌های همین حساب را با قسط تطبیق دهیم.',
        'Tell us once so we can match that account’s debits to the installment.',
        'أخبرنا مرة واحدة لنطابق سحوبات هذا الحساب مع القسط.',
      )}
      busy={busy}
      isReady={accountId !== null}
      icon="account_balance"
      scene={{ name: 'installment' }}
      onOther={onLater}
      onAnswer={() => onSave({ hesabBankiId: accountId })}
      title={t(
        `پرداختِ قسطِ ${plan.title} از کدام حساب است؟`,
        `Which account pays the ${plan.title} installment?`,
        `أي حساب يدفع قسط ${plan.title}؟`,
      )}
    >
      <AccountPickerField label={t(...words.bankAccount)} onChanged={setAccountId} value={accountId} />
    </FlowQuestion>
  );
}

/**
 * Sets no readiness condition, because off is as much an answer as on. Confirming without touching
 * the switch saves the value the plan already had.
 */
function TransactionsPage({ plan, busy, onSave, onLater }: StepProps) {
  const t = useTexts();
  const [syncTransaction, setSyncTransaction] = useState(plan.syncTransaction);
  return (
    <FlowQuestion
      body={t(
        'اگر روشن کنی، با هر بار ثبتِ قسط یک تراکنشِ هزینه هم خودکار ساخته می‌شود و موجودیِ حسابت درست می‌ماند.',
        'Turn this on and every recorded installment also creates an expense transaction, so your account balance stays accurate.',
        'فعّله لتُنشأ معاملة مصروف مع كل قسط تسجله، فيبقى رصيد حسابك دقيقًا.',
      )}
      busy={busy}
      icon="receipt_long"
      scene={{ name: 'installment' }}
      onOther={onLater}
      onAnswer={() => onSave({ syncTransaction })}
      title={t(
        'تراکنشِ هر پرداخت هم ثبت بشود؟',
        'Record a transaction for each payment too?',
        'هل تُسجَّل معاملة لكل دفعة أيضًا؟',
      )}
    >
      <SwitchRow
        onChanged={setSyncTransaction}
        title={t(
          'تراکنش این قسط هم ثبت بشه؟',
          'Also record a transaction for this installment?',
          'تسجيل معاملة لهذا القسط أيضًا؟',
        )}
        value={syncTransaction}
      />
    </FlowQuestion>
  );
}

/**
 * Informs and asks nothing, so it takes only onNext: there is no answer to save and no way to put
 * it off. The number of days comes from the reminder preferences, not from the plan, and follows
 * them if they change while the page is open.
 */
function ReminderPage({ onNext }: StepProps) {
  const t = useTexts();
  const { dueDaysBefore: days } = useAtomValue(reminderPrefsProvider);
  return (
    <FlowQuestion
      body={t(
        `یادآورها ${days} روز قبل از سررسید می‌رسند؛ هر وقت خواستی از تنظیماتِ یادآوری عوضش کن.`,
        `Reminders arrive ${days} days before the due date; change this anytime in reminder settings.`,
        `تصل التذكيرات قبل ${days} أيام من الاستحقاق؛ غيّر ذلك متى شئت من إعدادات التذكير.`,
      )}
      icon="notifications_active"
      scene={{ name: 'reminderDue' }}
      label={t(...words.next)}
      onAnswer={onNext}
      title={t('یادآوریِ سررسید', 'Due reminder', 'تذكير الاستحقاق')}
    >
      <AppButton
        icon="notifications_active"
        label={t('تنظیماتِ یادآوری', 'Reminder settings', 'إعدادات التذكير')}
        onPress={() => void pushRoute('/app/reminders')}
        variant="ghost"
      />
    </FlowQuestion>
  );
}
