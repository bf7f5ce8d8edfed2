// Asks for what an installment plan lacks to be followed by itself, one question at a time. Each answer is kept at once.
import { useAtomValue, useSetAtom } from 'jotai';
import { type ReactNode, useEffect, useState } from 'react';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { AmountField } from '#core/ui/amount-field.tsx';
import { FlowEnd, FlowQuestion } from '#core/ui/flow-pages.tsx';
import { FlowChoiceTile, GuidedFlowFrame, showGuidedFlow } from '#core/ui/guided-flow.tsx';
import { NumberStepper } from '#core/ui/number-stepper.tsx';
import { SwitchRow } from '#core/ui/switch-row.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { AccountPickerField } from '#features/accounts/index.ts';
import { guessCounterparty, monthlyTerms, needsSetup, type SetupStep, setupSteps } from '../logic/installment-setup.ts';
import { declinedInstallmentSetupsProvider } from '../store/record-fixes.ts';
import { useSaving } from './use-saving.ts';

/**
 * Hands over the id and not the plan itself, so that the flow reads the current record from the
 * collection each time it changes.
 */
export const showInstallmentSetupFlow = (plan: Aghsat) =>
  showGuidedFlow((close) => <InstallmentSetupFlow id={plan.id} onClose={close} />);

interface StepProps {
  plan: Aghsat;
  busy: boolean;
  /**
   * Takes just the fields that the page has filled in; the flow lays them over the current plan.
   */
  onSave: (part: Partial<Aghsat>) => void;
  onLater: () => void;
}

/**
 * Ties each step to its page. Because the type covers all steps but 'done', a new step without a
 * page here is a type error. Each page is a component of its own, so React mounts it new and its
 * local state starts from the plan as saved so far.
 */
const pages: Readonly<Record<Exclude<SetupStep, 'done'>, (props: StepProps) => ReactNode>> = {
  taraf: CounterpartyPage,
  terms: TermsPage,
  account: AccountPage,
  sync: TransactionsPage,
};

/**
 * There is no fixed list of pages. The remaining steps are worked out again on each render from
 * the current plan and the steps already passed, and the first of them is shown.
 */
function InstallmentSetupFlow({ id, onClose }: { id: string; onClose: () => void }) {
  const t = useTexts();
  // The list can still be undefined, hence the optional call. An unread list and a deleted plan
  // look the same here, and both close the flow.
  const plan = useAtomValue(collections.aghsat.listProvider)?.find((found) => found.id === id);
  const decline = useSetAtom(declinedInstallmentSetupsProvider);
  // Holds answered and skipped steps alike, in the order they were passed. It lives as long as the
  // flow is open and isn't stored.
  const [passed, setPassed] = useState<readonly SetupStep[]>([]);
  const { busy, save } = useSaving();
  const isGone = !plan;
  // Closing is done in an effect because it changes state outside this component, which must not
  // happen during a render. The effect depends on a boolean and not on the plan, so a saved answer
  // doesn't run it again by itself.
  useEffect(() => {
    if (isGone) onClose();
  }, [isGone, onClose]);
  if (!plan) return null;

  // A skipped question leaves the plan unchanged, so the plan alone can't tell that it was already
  // asked; the passed steps go along for that.
  const steps = setupSteps(plan, passed);
  // Relies on the list having at least one entry, with 'done' when no question is left.
  const step = steps[0]!;
  // Runs when the frame is closed and from the end page. The check is made on the current plan, so
  // a plan completed by the answers is not declined.
  const finish = () => {
    // Who leaves it incomplete is not asked again.
    if (needsSetup(plan)) decline(id);
    onClose();
  };
  // Adds the step on screen, which moves the flow on because the steps are then worked out anew.
  const pass = () => setPassed([...passed, step]);
  // Stays undefined at the end. That one value then decides the colour of the frame and whether a
  // question or the closing page is drawn.
  const Page = step === 'done' ? undefined : pages[step];
  // The total is counted from both sides, since the remaining steps can change with an answer.
  // With one step passed and three left, the end page among them, it shows index 1 of 4.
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
            // "Later" skips this one question and goes on to the next, while closing the frame
            // ends the flow. The plan is declined right away, even if the questions after it are
            // answered.
            decline(id);
            pass();
          }}
          onSave={(part) => void save(() => collections.aghsat.save({ ...plan, ...part }), pass)}
          plan={plan}
        />
      ) : (
        <FlowEnd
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
 * Starts with a guess made from the plan, so that one tap on the main button can be enough.
 */
function CounterpartyPage({ plan, busy, onSave, onLater }: StepProps) {
  const t = useTexts();
  const guess = guessCounterparty(plan);
  const [picked, setPicked] = useState<Aghsat['tarafNoe']>(null);
  // A tap wins over the guess. With neither, nothing is chosen and the main button stays disabled,
  // which is what the non-null value in onAnswer depends on.
  const chosen = picked ?? guess;
  // The first entry of each row is the value stored in the plan. Declaring the rows constant keeps
  // these as exact values instead of plain strings, so they fit the type of the picked state.
  const choices = [
    ['banki', 'account_balance', t('بانک', 'Bank', 'بنك')],
    ['shakhs', 'person', t('شخص', 'Person', 'شخص')],
    ['store', 'storefront', t('فروشگاه', 'Store', 'متجر')],
  ] as const;
  // The note about the suggestion is shown while the guess stands untouched. It goes away with the
  // first tap, even one on the guessed tile itself.
  return (
    <FlowQuestion
      body={t(
        'تا بدانیم این قسط را چطور پیگیری کنیم، اول باید بدانیم طرفِ قسط بانک است یا شخص یا فروشگاه.',
        "To track this installment well, we first need to know whether it's a bank, a person, or a store.",
        'لنتابع هذا القسط جيدًا، علينا أولًا أن نعرف هل هو لبنك أم لشخص أم لمتجر.',
      )}
      busy={busy}
      isReady={chosen !== undefined}
      icon="question_mark"
      onOther={onLater}
      onAnswer={() => onSave({ tarafNoe: chosen! })}
      title={t(`قسطِ ${plan.title} از کجاست؟`, `Who is ${plan.title} owed to?`, `لمن قسط ${plan.title}؟`)}
    >
      <div className="flex gap-10">
        {choices.map(([key, icon, label]) => (
          <FlowChoiceTile
            icon={icon}
            key={key}
            label={label}
            onPress={() => setPicked(key)}
            selected={key === chosen}
          />
        ))}
      </div>
      {!picked && guess && (
        <p className="text-center text-caption opacity-80">
          {t('✦ پیشنهاد وارنو', "✦ Varnu's pick", '✦ اقتراح وارنو')}
        </p>
      )}
    </FlowQuestion>
  );
}

function TermsPage({ plan, busy, onSave, onLater }: StepProps) {
  const t = useTexts();
  const formatter = useAtomValue(currencyFormatterProvider);
  // These terms can be missing altogether, so both fields below have a fallback.
  const terms = plan.aghsatShakhs;
  const [monthly, setMonthly] = useState(terms?.mablaghMahane ?? '');
  // Falls back to the first of the month. The stepper keeps the day between 1 and 31, so a day
  // that short months lack can be chosen.
  const [day, setDay] = useState(terms?.ruzSarresid ?? 1);
  // The answer goes through monthlyTerms, which turns the amount and the day into the part of the
  // plan to be saved. The amount is handed over as typed text, and has to read as more than zero
  // first.
  return (
    <FlowQuestion
      body={t(
        'مبلغِ هر ماه و روزِ سررسید را بگو تا یادمان بماند.',
        'Tell us the monthly amount and its due day, so that we can keep track.',
        'أخبرنا بالمبلغ الشهري ويوم استحقاقه لنتابعه.',
      )}
      busy={busy}
      isReady={readAmount(monthly) > 0}
      icon="payments"
      onOther={onLater}
      onAnswer={() => onSave(monthlyTerms(plan, monthly, day))}
      title={t(
        `قسطِ ماهانه‌ی ${plan.title} چقدر است؟`,
        `What's the monthly installment for ${plan.title}?`,
        `كم القسط الشهري لـ ${plan.title}؟`,
      )}
    >
      <AmountField
        label={t('قسطِ ماهانه', 'Monthly installment', 'القسط الشهري')}
        onChanged={setMonthly}
        unit={formatter.symbolOf(plan.currencyId)}
        value={monthly}
      />
      <NumberStepper
        label={t('روزِ سررسید در ماه', 'Due day of the month', 'يوم الاستحقاق في الشهر')}
        max={31}
        min={1}
        onChanged={setDay}
        value={day}
      />
    </FlowQuestion>
  );
}

function AccountPage({ plan, busy, onSave, onLater }: StepProps) {
  const t = useTexts();
  // Starts without an account, so the main button stays disabled until one is picked. Clearing the
  // pick disables it again.
  const [accountId, setAccountId] = useState<string | null>(null);
  return (
    <FlowQuestion
      body={t(
        'یک بار بگو تا برداشت‌های همین حساب را با قسط تطبیق دهیم.',
        "Tell us once so we can match that account's debits to the installment.",
        'أخبرنا مرة واحدة لنطابق سحوبات هذا الحساب مع القسط.',
      )}
      busy={busy}
      isReady={accountId !== null}
      icon="account_balance"
      onOther={onLater}
      onAnswer={() => onSave({ hesabBankiId: accountId })}
      title={t(
        `پرداختِ قسطِ ${plan.title} از کدام حساب است؟`,
        `Which account pays the ${plan.title} installment?`,
        `أي حساب يدفع قسط ${plan.title}؟`,
      )}
    >
      <AccountPickerField
        label={t('حساب بانکی', 'Bank account', 'الحساب البنكي')}
        onChanged={setAccountId}
        value={accountId}
      />
    </FlowQuestion>
  );
}

function TransactionsPage({ plan, busy, onSave, onLater }: StepProps) {
  const t = useTexts();
  // Starts from the setting the plan already has. On and off are both full answers, so the page
  // sets no readiness condition and the main button works from the start.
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
