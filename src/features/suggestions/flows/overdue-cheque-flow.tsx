// Settles what became of a cheque whose day has passed: cleared, bounced, or not yet.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { putOff } from '#core/live/put-off.ts';
import { localizedDigits } from '#core/model/format.ts';
import { newId } from '#core/model/ids.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { changeTogether, collections } from '#core/storage/index.ts';
import { ShadowPanel } from '#core/ui/accent-surfaces.tsx';
import { AppButton, type AppButtonVariant } from '#core/ui/app-button.tsx';
import { DateField } from '#core/ui/date-field.tsx';
import { FlowEnd, FlowQuestion } from '#core/ui/flow-pages.tsx';
import { FlowPage, GuidedFlowFrame, showGuidedFlow } from '#core/ui/guided-flow.tsx';
import { HeroIconBadge } from '#core/ui/hero-icon-badge.tsx';
import type { IconName } from '#core/ui/icon.tsx';
import { SwitchRow } from '#core/ui/switch-row.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { AccountPickerField } from '#features/accounts/index.ts';
import { CategoryField } from '#features/categories/index.ts';
import { Amount, checkedTransaction } from '#features/transactions/index.ts';
import { chequeName, isChequeOverdue, transactionOfCheque, typeOfCheque } from '../logic/cheques.ts';
import { useSaving } from './use-saving.ts';

/**
 * Hands over the id and not the cheque, so that a change made elsewhere reaches the open flow.
 */
export const showOverdueChequeFlow = (cheque: Chek) =>
  showGuidedFlow((close) => <OverdueChequeFlow id={cheque.id} onClose={close} />);

type Step = 'choice' | 'cleared' | 'bounced' | 'notYet' | 'done';

/**
 * In milliseconds, 604,800,000, to be added to the current time.
 */
const week = 7 * 86_400_000;

interface StepProps {
  cheque: Chek;
  busy: boolean;
  onBack: () => void;
  /** Shows the end once the change is kept. */
  onSave: (change: () => Promise<unknown>) => void;
}

/**
 * Begins with the choice, goes on to one of three pages and ends on a common closing page. The
 * three pages build their own change, while running it and moving to the end are done here, the
 * same way for all of them.
 */
function OverdueChequeFlow({ id, onClose }: { id: string; onClose: () => void }) {
  const t = useTexts();
  const cheque = useAtomValue(collections.chek.listProvider)?.find((found) => found.id === id);
  const [step, setStep] = useState<Step>('choice');
  const { busy, save } = useSaving();
  // Fixed when the flow opens, so that the overdue check gives the same answer for the same cheque
  // throughout.
  const [today] = useState(() => new Date(now()));
  // Somebody settled it elsewhere meanwhile.
  const isOver = step !== 'done' && !busy && !(cheque && isChequeOverdue(cheque, today));
  // A cheque that is missing or no longer overdue closes the flow. The end page and a running save
  // are left out of that condition, because marking the cheque here also changes its record, and
  // the flow would otherwise close before its last page was seen. Closing changes state elsewhere,
  // so it belongs in an effect and not in the render.
  useEffect(() => {
    if (isOver) onClose();
  }, [isOver, onClose]);
  // Has to stand below the hooks, since React needs them to run in the same order on each render.
  if (!cheque) return null;

  const props = {
    cheque,
    busy,
    onBack: () => setStep('choice'),
    // The end page is shown from the callback given to save and not beside it, so that it doesn't
    // claim success for a change still under way.
    onSave: (change: () => Promise<unknown>) => void save(change, () => setStep('done')),
  };
  // Two steps whatever the answer: the choice is the first, and the chosen page and the end share
  // the second.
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

/**
 * Saves nothing; an answer just opens its page, from which one can come back and choose another.
 */
function ChoicePage({ cheque, onChosen }: { cheque: Chek; onChosen: (step: Step) => void }) {
  const t = useTexts();
  const language = useLanguage();
  const formatter = useAtomValue(currencyFormatterProvider);
  const name = chequeName(cheque);
  // The two invisible characters isolate the direction of the date, so that it keeps its order
  // inside a sentence that runs the other way.
  const due = `\u2068${localizedDigits(formatJalaliDateLong(cheque.tarikhSarRasid), language)}\u2069`;
  // Each row holds the step to open, the id of the button, its label, its icon and its look. The
  // written-out type makes sure that the first entry is a real step.
  const answers: readonly (readonly [Step, string, string, IconName, AppButtonVariant])[] = [
    ['cleared', 'gf-chek-cleared', t('پاس شد', 'Cleared', 'صُرف'), 'check', 'primary'],
    ['bounced', 'gf-chek-bounced', t('برگشت خورد', 'Bounced', 'ارتدّ'), 'replay', 'light'],
    ['notYet', 'gf-chek-not-yet', t('هنوز نه', 'Not yet', 'ليس بعد'), 'schedule', 'ghost'],
  ];
  return (
    <FlowPage
      body={t(`سررسید: ${due}. کدومش شد؟`, `Due: ${due}. What happened?`, `الاستحقاق: ${due}. ماذا حدث؟`)}
      hero={<HeroIconBadge icon="event_busy" />}
      title={t(`سررسیدِ چکِ ${name} گذشته`, `${name}'s cheque is overdue`, `استحقاق شيك ${name} قد مضى`)}
    >
      <ShadowPanel>
        <Amount
          className="text-title-large font-black"
          text={formatter.format(readAmount(cheque.mablagh), cheque.currencyId)}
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

/**
 * Marks the cheque as cleared and, if wanted, records the money as a transaction. The edits stay
 * in local state, so going back drops them and leaves the cheque as it was.
 */
function ClearedPage({ cheque, busy, onBack, onSave }: StepProps) {
  const t = useTexts();
  const [withTransaction, setWithTransaction] = useState(true);
  const [clearedAt, setClearedAt] = useState(() => new Date(now()));
  // Account and category start from the cheque and may be empty there; the page doesn't demand
  // either before saving.
  const [accountId, setAccountId] = useState(cheque.hesabBankiId);
  const [categoryId, setCategoryId] = useState(cheque.categoryId);
  // Returns the promise instead of waiting for it, so that the flow can show the busy state and
  // move on afterwards.
  const save = () => {
    // The chosen account and category are written to the cheque in both cases below. Turning the
    // switch off hides their fields but doesn't undo what was picked.
    const cleared = { ...cheque, hesabBankiId: accountId, categoryId, vaziat: 'vosul_shode' };
    // One that has its transaction never gets a second one.
    if (!withTransaction || cheque.transactionId) return collections.chek.save(cleared);
    // Built from the updated cheque, so the transaction carries the account and category chosen
    // here. The id is made beforehand because the cheque has to refer to it, and the transaction
    // is checked before anything is written.
    const transaction = checkedTransaction(transactionOfCheque(cleared, newId(), clearedAt));
    const linked = { ...cleared, transactionId: transaction.id };
    // The new transaction and the cheque that points to it go into one call. As two separate
    // saves, a failure in between could leave a transaction that no cheque knows of, and trying
    // again would create another.
    return changeTogether(['create', 'transaction', [transaction]], ['save', 'chek', [linked]]);
  };
  // The category field is given the type that belongs to this cheque, so a received cheque is
  // offered income categories, as the transaction will be an income.
  return (
    <FlowQuestion
      body={t(
        'حساب و دسته از خودِ چک آمده؛ اگر لازم است عوضشان کن.',
        'Account and category are taken from the cheque; change them if needed.',
        'الحساب والفئة من الشيك نفسه؛ غيّرهما إن لزم.',
      )}
      busy={busy}
      icon="task_alt"
      label={t('ثبت و تمام', 'Save and finish', 'حفظ وإنهاء')}
      onOther={onBack}
      otherLabel={t('قبلی', 'Back', 'السابق')}
      onAnswer={() => onSave(save)}
      title={t('ثبتِ تراکنشِ وصول', 'Record the deposit', 'تسجيل معاملة التحصيل')}
    >
      <SwitchRow
        onChanged={setWithTransaction}
        subtitle={t(
          'مبلغ چک به‌عنوان تراکنش در حساب و گزارش‌هایت ثبت می‌شود.',
          'The cheque amount is recorded as a transaction in your account and reports.',
          'يُسجَّل مبلغ الشيك كمعاملة في حسابك وتقاريرك.',
        )}
        title={t('ثبت تراکنش برای این چک', 'Record a transaction for this cheque', 'تسجيل معاملة لهذا الشيك')}
        value={withTransaction}
      />
      {withTransaction && (
        <>
          <AccountPickerField
            label={t('حساب بانکی', 'Bank account', 'الحساب البنكي')}
            onChanged={setAccountId}
            value={accountId}
          />
          <CategoryField onChanged={setCategoryId} type={typeOfCheque(cheque)} value={categoryId} />
          <DateField
            label={t('تاریخ وصول', 'Clearing date', 'تاريخ التحصيل')}
            onChanged={setClearedAt}
            value={clearedAt}
          />
        </>
      )}
    </FlowQuestion>
  );
}

/**
 * Marks the cheque as bounced, with a new due date if it will be deposited again. No transaction
 * is made or changed here.
 */
function BouncedPage({ cheque, busy, onBack, onSave }: StepProps) {
  const t = useTexts();
  const [hasNewDate, setHasNewDate] = useState(false);
  // Starts from the present due date, so turning the switch on without touching the field keeps
  // the same moment.
  const [date, setDate] = useState(() => new Date(cheque.tarikhSarRasid));
  // The switch decides, not the date: a date that was picked before the switch was turned off
  // again is ignored, and the stored text of the old due date is kept as it is.
  const save = () =>
    collections.chek.save({
      ...cheque,
      vaziat: 'bargashti',
      tarikhSarRasid: hasNewDate ? date.toISOString() : cheque.tarikhSarRasid,
    });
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
      label={t('ثبتِ برگشت', 'Mark as bounced', 'تسجيل الارتداد')}
      onOther={onBack}
      otherLabel={t('قبلی', 'Back', 'السابق')}
      onAnswer={() => onSave(save)}
      title={t('چک برگشت خورد', 'Cheque bounced', 'ارتدّ الشيك')}
    >
      <SwitchRow
        onChanged={setHasNewDate}
        title={t('سررسیدِ جدید دارد', 'Has a new due date', 'له استحقاق جديد')}
        value={hasNewDate}
      />
      {hasNewDate && (
        <DateField label={t('تاریخ سررسید', 'Due date', 'تاريخ الاستحقاق')} onChanged={setDate} value={date} />
      )}
    </FlowQuestion>
  );
}

/**
 * Leaves the cheque's own record alone and just puts the question off, so the cheque stays overdue
 * and open to a later answer.
 */
function NotYetPage({ cheque, busy, onBack, onSave }: StepProps) {
  const t = useTexts();
  const [date, setDate] = useState(() => new Date(now() + week));
  // The time is read again when the button is pressed, as the page may have been open for a while.
  // A date that isn't in the future would bring the question back at once, so it is replaced by a
  // week from now: a pick two days back becomes seven days ahead, while one three days ahead
  // stands.
  const save = () => {
    const until = +date > now() ? +date : now() + week;
    return putOff({ kind: 'chek', id: cheque.id, due: cheque.tarikhSarRasid }, until);
  };
  return (
    <FlowQuestion
      body={t('کِی دوباره بپرسیم؟', 'When should we ask again?', 'متى نسأل مجددًا؟')}
      busy={busy}
      icon="schedule"
      label={t('تا آن‌موقع صبر کن', 'Wait until then', 'انتظر حتى ذلك')}
      onOther={onBack}
      otherLabel={t('قبلی', 'Back', 'السابق')}
      onAnswer={() => onSave(save)}
      title={t('باشه، هنوز نه', 'Okay, not yet', 'حسنًا، ليس بعد')}
    >
      <DateField label={t('دوباره بپرس', 'Ask again on', 'اسأل مجددًا في')} onChanged={setDate} value={date} />
    </FlowQuestion>
  );
}
