// Settles what became of a cheque whose day has passed: cleared, bounced, or not yet.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { putOff } from '#core/live/put-off.ts';
import { chequeName, isChequeOverdue, transactionTypeOf } from '#core/model/cheques.ts';
import { dayMs } from '#core/model/day-number.ts';
import { formatJalaliDateLong, toJalali } from '#core/model/jalali.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { words } from '#core/model/words.ts';
import { Amount, usePlainMoney } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections } from '#core/storage/index.ts';
import { AppButton, type AppButtonVariant } from '#core/ui/buttons/app-button.tsx';
import { ShadowPanel } from '#core/ui/cards/accent-surfaces.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { FlowEnd, FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { FlowPage, GuidedFlowFrame, showGuidedFlow } from '#core/ui/pages/guided-flow.tsx';
import { SceneHero } from '#core/ui/scenes/scene-hero.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { AccountPickerField, onlyAccountIdProvider } from '#features/accounts/index.ts';
import { CategoryField } from '#features/categories/index.ts';
import { changeCheque, clearCheque } from '../store/changes.ts';
import { accountText } from './texts.ts';
import { WithTransactionSwitch } from './with-transaction-switch.tsx';

/**
 * Takes the id alone, so that the flow follows the stored cheque as it changes instead of holding
 * on to the caller's copy.
 */
export const showOverdueChequeFlow = (id: string) =>
  showGuidedFlow((close) => <OverdueChequeFlow id={id} onClose={close} />);

/**
 * From 'choice' the flow goes to one of the three middle steps, and from there either back to
 * 'choice' or, after a save, on to 'done'.
 */
type Step = 'choice' | 'cleared' | 'bounced' | 'notYet' | 'done';

const week = 7 * dayMs;

/** Stay when the person goes a step back. */
interface Answers {
  /**
   * While this is false no account is needed, and the fields for account, category and date are
   * hidden.
   */
  readonly withTransaction: boolean;
  readonly clearedAt: Date;
  /** The cheque's own without one. */
  readonly accountId?: string;
  /**
   * Undefined until the person picks one. The field shows the cheque's own category meanwhile, but
   * clearCheque is handed this value as it stands.
   */
  readonly categoryId?: string;
  readonly hasNewDate: boolean;
  /**
   * Survives switching hasNewDate off again, so it counts only together with that switch.
   */
  readonly newDate?: Date;
  readonly askAgainAt: Date;
}

/**
 * A function, so that the times are taken when the flow opens and not when the module loads.
 * Opened on 5 January, it proposes 5 January as the clearing date and 12 January as the day to ask
 * again.
 */
const firstAnswers = (): Answers => ({
  withTransaction: true,
  clearedAt: new Date(now()),
  hasNewDate: false,
  askAgainAt: new Date(now() + week),
});

/**
 * What the three middle pages share. They keep no state of their own: answers come in, and changes
 * go out through onChanged.
 */
interface StepProps {
  cheque: Chek;
  answers: Answers;
  onChanged: (part: Partial<Answers>) => void;
  busy: boolean;
  onBack: () => void;
  /** Shows the end once the change is kept. */
  onSave: (change: () => Promise<unknown>) => void;
}

/**
 * Holds the step and the answers above the pages, because a page is unmounted when the step
 * changes. The person can answer in part, go back, choose another way and return to find the
 * earlier answers still there.
 */
function OverdueChequeFlow({ id, onClose }: { id: string; onClose: () => void }) {
  const t = useTexts();
  // Undefined while the list is not read yet, and also when the cheque has been deleted.
  const cheque = useAtomValue(collections.chek.listProvider)?.find((found) => found.id === id);
  const [step, setStep] = useState<Step>('choice');
  const [answers, setAnswers] = useState(firstAnswers);
  const { busy, save } = useSaving();
  const today = useAtomValue(todayProvider);
  // Somebody settled it elsewhere meanwhile.
  const isOver = step !== 'done' && !busy && !(cheque && isChequeOverdue(cheque, today));
  // Closing is a side effect, so it waits until rendering is over. Two cases are kept out of
  // isOver because the flow's own save can end the overdue state: while busy, the stored cheque
  // may already have changed before the step does, and on 'done' the closing page must stay until
  // the person leaves it.
  useEffect(() => {
    if (isOver) onClose();
  }, [isOver, onClose]);
  // Stands below the hooks, since React needs them called in the same order on each render.
  if (!cheque) return null;

  const props = {
    cheque,
    answers,
    // Merges into the answers held at that moment, not those of this render, so two changes in
    // quick succession do not overwrite each other.
    onChanged: (part: Partial<Answers>) => setAnswers((held) => ({ ...held, ...part })),
    busy,
    // Changes the step only; the answers stay as they are.
    onBack: () => setStep('choice'),
    // The step moves on through the callback handed to save, not straight after the call, so the
    // closing page does not appear ahead of the result.
    onSave: (change: () => Promise<unknown>) => void save(change, () => setStep('done')),
  };
  // Progress is counted in two steps: the choice is 0, while the three middle pages and the end
  // share 1. The key follows the step itself, so pages with the same index still count as
  // different ones.
  return (
    <GuidedFlowFrame
      color={step === 'done' ? lightColors.success : lightColors.info}
      onClose={onClose}
      pageKey={step}
      stepCount={2}
      stepIndex={step === 'choice' ? 0 : 1}
    >
      {step === 'choice' ? (
        <ChoicePage cheque={cheque} onChosen={setStep} />
      ) : step === 'cleared' ? (
        <ClearedPage {...props} />
      ) : step === 'bounced' ? (
        <BouncedPage {...props} />
      ) : step === 'notYet' ? (
        <NotYetPage {...props} />
      ) : (
        <FlowEnd label={t('باشه', 'Okay', 'حسنًا')} onClose={onClose} title={t('تمام شد', 'All done', 'تم')} />
      )}
    </GuidedFlowFrame>
  );
}

function ChoicePage({ cheque, onChosen }: { cheque: Chek; onChosen: (step: Step) => void }) {
  const t = useTexts();
  const language = useLanguage();
  const money = usePlainMoney();
  const name = chequeName(cheque);
  const due = formatJalaliDateLong(cheque.tarikhSarRasid, language);
  // Each row holds the step it leads to, the element id, the label, the icon and the look of the
  // button. The first value goes straight to setStep, so it has to be a step that the flow can
  // show.
  const answers: readonly (readonly [Step, string, string, IconName, AppButtonVariant])[] = [
    ['cleared', 'gf-chek-cleared', t('پاس شد', 'Cleared', 'صُرف'), 'check', 'primary'],
    ['bounced', 'gf-chek-bounced', t('برگشت خورد', 'Bounced', 'ارتدّ'), 'replay', 'light'],
    ['notYet', 'gf-chek-not-yet', t(...words.notYet), 'schedule', 'ghost'],
  ];
  // An amount without a currency is shown in rials. The test there is for a falsy value, so an
  // empty currency id falls back just as a missing one does.
  return (
    <FlowPage
      body={t(`سررسید: ${due}. کدومش شد؟`, `Due: ${due}. What happened?`, `الاستحقاق: ${due}. ماذا حدث؟`)}
      hero={
        <SceneHero
          icon="event_busy"
          scene={{ name: 'overdue', facts: { date: toJalali(cheque.tarikhSarRasid) }, share: 0.28 }}
        />
      }
      title={t(`سررسیدِ چکِ ${name} گذشته`, `${name}’s cheque is overdue`, `استحقاق شيك ${name} قد مضى`)}
    >
      <ShadowPanel>
        <Amount
          className="text-title-large font-black"
          text={money.own(cheque.mablagh, cheque.currencyId || rialCurrencyId)}
        />
      </ShadowPanel>
      {answers.map(([step, id, label, icon, variant]) => (
        <AppButton
          fullWidth
          icon={icon}
          id={id}
          key={step}
          label={label}
          onPress={() => onChosen(step)}
          variant={variant}
        />
      ))}
    </FlowPage>
  );
}

function ClearedPage({ cheque, answers, onChanged, busy, onBack, onSave }: StepProps) {
  const t = useTexts();
  const { withTransaction, clearedAt, categoryId } = answers;
  const onlyAccountId = useAtomValue(onlyAccountIdProvider);
  // The person's own pick comes first, then the account of the cheque, then the only account there
  // is. With nothing picked, a cheque of account 'home' gives 'home'. If the chain ends in null,
  // the page is not ready as long as a transaction is to be recorded.
  const accountId = answers.accountId ?? cheque.hesabBankiId ?? onlyAccountId;
  // On saving, the account worked out above replaces the one in the answers. Without that, an
  // account that is shown but was never picked by hand would reach clearCheque as undefined.
  return (
    <FlowQuestion
      body={t(
        'حساب و دسته از خودِ چک آمده؛ اگر لازم است عوضشان کن.',
        'Account and category are taken from the cheque; change them if needed.',
        'الحساب والفئة من الشيك نفسه؛ غيّرهما إن لزم.',
      )}
      busy={busy}
      icon="task_alt"
      scene={{ name: 'covered', share: 0.2 }}
      isReady={!withTransaction || accountId !== null}
      label={t('ثبت و تمام', 'Save and finish', 'حفظ وإنهاء')}
      onOther={onBack}
      otherLabel={t(...words.previous)}
      onAnswer={() => onSave(() => clearCheque(cheque, { ...answers, accountId }))}
      title={t('ثبتِ تراکنشِ وصول', 'Record the transaction', 'تسجيل معاملة التحصيل')}
    >
      <WithTransactionSwitch onChanged={(next) => onChanged({ withTransaction: next })} value={withTransaction} />
      {withTransaction && (
        <>
          <AccountPickerField
            label={accountText(t)}
            onChanged={(next) => onChanged({ accountId: next })}
            value={accountId}
          />
          <CategoryField
            onChanged={(next) => onChanged({ categoryId: next })}
            type={transactionTypeOf(cheque)}
            value={categoryId ?? cheque.categoryId}
          />
          <DateField
            label={t('تاریخ وصول', 'Clearing date', 'تاريخ التحصيل')}
            onChanged={(next) => onChanged({ clearedAt: next })}
            value={clearedAt}
          />
        </>
      )}
    </FlowQuestion>
  );
}

function BouncedPage({ cheque, answers, onChanged, busy, onBack, onSave }: StepProps) {
  const t = useTexts();
  // Both are checked on saving, because a date may be left over from a switch that was turned off
  // again. Switch on with a date gives 'dar_entezar' and the new due date; switch off gives
  // 'bargashti' and leaves the due date alone, whatever newDate still holds.
  const { hasNewDate, newDate } = answers;
  // One that goes back to the bank waits again, so that nobody loses sight of it.
  const save = () =>
    changeCheque(
      cheque,
      hasNewDate && newDate
        ? { vaziat: 'dar_entezar', tarikhSarRasid: newDate.toISOString() }
        : { vaziat: 'bargashti' },
    );
  // With the switch on and no date chosen the button stays disabled; otherwise the save would
  // quietly take the plain bounced branch, although the person said that there is a new date.
  return (
    <FlowQuestion
      body={t(
        'این چک برگشتی ثبت می‌شود. اگر دوباره به حساب می‌گذاری، سررسیدِ جدیدش را بگو.',
        'This cheque will be marked bounced. If it will be redeposited, set its new due date.',
        'سيُسجَّل هذا الشيك مرتدًا. إن كان سيودَع مجددًا، فحدّد استحقاقه الجديد.',
      )}
      busy={busy}
      danger
      icon="replay"
      scene={{ name: 'alarmNote', share: 0.22 }}
      isReady={!hasNewDate || newDate !== undefined}
      label={t('ثبتِ برگشت', 'Mark as bounced', 'تسجيل الارتداد')}
      onOther={onBack}
      otherLabel={t(...words.previous)}
      onAnswer={() => onSave(save)}
      title={t('چک برگشت خورد', 'Cheque bounced', 'ارتدّ الشيك')}
    >
      <SwitchRow
        onChanged={(next) => onChanged({ hasNewDate: next })}
        title={t('سررسیدِ جدید دارد', 'Has a new due date', 'له استحقاق جديد')}
        value={hasNewDate}
      />
      {hasNewDate && (
        <DateField
          label={t('تاریخ سررسید', 'Due date', 'تاريخ الاستحقاق')}
          onChanged={(next) => onChanged({ newDate: next })}
          value={newDate}
        />
      )}
    </FlowQuestion>
  );
}

function NotYetPage({ cheque, answers, onChanged, busy, onBack, onSave }: StepProps) {
  const t = useTexts();
  const { askAgainAt } = answers;
  const save = () => {
    // The plus turns the date into milliseconds for comparing. A moment that is not ahead of now
    // is replaced by one week from the press of the button: yesterday becomes today plus seven
    // days, while a day next month is kept. It is worked out on saving because the page may have
    // been open for a while.
    const until = +askAgainAt > now() ? +askAgainAt : now() + week;
    // Postpones the question only. The cheque keeps its status and its due date, so it still
    // counts as overdue.
    return putOff({ kind: 'chek', id: cheque.id, due: cheque.tarikhSarRasid }, until);
  };
  // Needs no isReady, since the fallback above gives a usable time for a date in the past as well.
  return (
    <FlowQuestion
      body={t('کِی دوباره بپرسیم؟', 'When should we ask again?', 'متى نسأل مجددًا؟')}
      busy={busy}
      icon="schedule"
      scene={{ name: 'reminderDue', share: 0.22 }}
      label={t('تا آن‌موقع صبر کن', 'Wait until then', 'انتظر حتى ذلك الحين')}
      onOther={onBack}
      otherLabel={t(...words.previous)}
      onAnswer={() => onSave(save)}
      title={t('باشه، هنوز نه', 'Okay, not yet', 'حسنًا، ليس بعد')}
    >
      <DateField
        label={t('دوباره بپرس', 'Ask again on', 'اسأل مجددًا في')}
        onChanged={(next) => onChanged({ askAgainAt: next })}
        value={askAgainAt}
      />
    </FlowQuestion>
  );
}
