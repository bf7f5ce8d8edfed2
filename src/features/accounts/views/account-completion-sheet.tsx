// Asks for what is missing of an account, one question at a time. Each answer is kept at once.
import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect, useState } from 'react';
import { amountText, readAmount } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { currencyFormatterProvider, displayCurrencyProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { AmountField } from '#core/ui/amount-field.tsx';
import { AppButton } from '#core/ui/app-button.tsx';
import { ButtonPair } from '#core/ui/button-pair.tsx';
import { DateField } from '#core/ui/date-field.tsx';
import { Icon, type IconName } from '#core/ui/icon.tsx';
import { IconActionButton } from '#core/ui/icon-label-button.tsx';
import { AppSheetFrame, showAppSheet, useCloseSheet } from '#core/ui/overlays.tsx';
import { StepProgressBar } from '#core/ui/step-progress-bar.tsx';
import { showErrorToast } from '#core/ui/toast.tsx';
import { accountTypes, guessedTypeOfAccount } from '../logic/account-types.ts';
import { type CompletionStep, completionSteps, isAccountComplete } from '../logic/completion.ts';
import { fieldTextOf, rialsOfField } from '../logic/money-field.ts';
import { declinedCompletionsProvider } from '../store/declined-suggestions.ts';
import { bankAccountsByIdProvider } from '../store/lists.ts';
import { SuggestedMark } from './suggested-mark.tsx';

/** An account that is left incomplete is not asked about again. */
export async function openAccountCompletion(accountId: string) {
  // Waits until the sheet is closed. The check below would otherwise judge the account before
  // anything was answered.
  await showAppSheet(() => <AccountCompletionSheet accountId={accountId} />);
  // The record from before the sheet would be out of date, so the store is asked again. A deleted
  // account gives undefined and is left alone.
  const account = appStore().get(bankAccountsByIdProvider).get(accountId);
  // Closing halfway and skipping a question both end here, provided something is still missing. An
  // account that was completed is not recorded.
  if (account && !isAccountComplete(account)) appStore().set(declinedCompletionsProvider, accountId);
}

/**
 * The promise settles after a failed save too, since the sheet catches the error itself. The steps
 * can therefore ignore it with void.
 */
type Change = (part: Partial<HesabBanki>) => Promise<void>;

/**
 * Holds what outlasts a single question: the skipped steps, the busy flag and the total. The
 * question on display follows from these and the live account.
 */
function AccountCompletionSheet({ accountId }: { accountId: string }) {
  const close = useCloseSheet();
  const account = useAtomValue(bankAccountsByIdProvider).get(accountId);
  const [skipped, setSkipped] = useState<readonly CompletionStep[]>([]);
  const [busy, setBusy] = useState(false);
  // The initialiser runs once, so later answers do not lower the total. A missing account counts
  // as 0, and the sheet then closes without showing a step.
  const [stepCount] = useState(() => (account ? completionSteps(account, []).length : 0));
  // An account can be removed while the sheet is open. The effect runs again with every new
  // record, but closes only when there is none.
  useEffect(() => {
    if (!account) close();
  }, [account, close]);
  if (!account) return null;

  // Errors end here as a toast and do not reach the step that called. That step stays in place
  // with what the person entered.
  const change: Change = async (part) => {
    setBusy(true);
    try {
      // The spread keeps the fields that were not asked about, and the part comes last so that its
      // values win.
      await collections['hesab-banki'].save({ ...account, ...part });
    } catch (error) {
      showErrorToast(error);
    }
    setBusy(false);
  };
  // Recomputed on every render. Answering changes the account and skipping lengthens the second
  // argument; either one removes the step from the front.
  const steps = completionSteps(account, skipped);
  // Needs a list that is never empty, so completionSteps must still return a step when no question
  // is left.
  const step = steps[0]!;
  // The view is keyed by its step, so local state such as a picked type or a typed amount never
  // carries over to the next one. Progress appears only with more than one step: for three,
  // current runs 0, 1, 2.
  const View = views[step];
  return (
    <View
      account={account}
      busy={busy}
      key={step}
      onChange={change}
      onSkip={() => setSkipped([...skipped, step])}
      progress={stepCount > 1 && <StepProgressBar count={stepCount} current={stepCount - steps.length} />}
    />
  );
}

interface StepProps {
  account: HesabBanki;
  busy: boolean;
  onChange: Change;
  onSkip: () => void;
  progress: ReactNode;
}

/**
 * Typed over every CompletionStep, so a step without a view is a compile error. All views accept
 * the same props, which lets the sheet pass them without telling the steps apart.
 */
const views: Readonly<Record<CompletionStep, (props: StepProps) => ReactNode>> = {
  type: TypeStep,
  balance: BalanceStep,
  done: DoneStep,
};

/**
 * Choosing a type saves it straight away, so the only button in the footer is the one to skip.
 */
function TypeStep({ account, busy, onChange, onSkip, progress }: StepProps) {
  const t = useTexts();
  const [picked, setPicked] = useState<string>();
  return (
    <StepFrame
      buttons={<SkipButton busy={busy} onPress={onSkip} />}
      icon="category"
      message={t(
        'با انتخابِ نوعِ حساب، گزارش‌ها و پیشنهادهای وارنو دقیق‌تر می‌شوند.',
        'Choosing the account type makes Varnu’s reports and suggestions more accurate.',
        'اختيار نوع الحساب يجعل تقارير واقتراحات وارنو أدق.',
      )}
      progress={progress}
      title={t('این حساب چه نوعیه؟', 'What kind of account is this?', 'ما نوع هذا الحساب؟')}
    >
      <div className="flex flex-wrap justify-center gap-8">
        {accountTypes.map(({ type, icon, text }) => (
          <AppButton
            icon={icon}
            key={type}
            label={text(t)}
            onPress={() => {
              // The type buttons stay enabled while saving; this line ignores presses until the
              // running save has ended.
              if (busy) return;
              setPicked(type);
              void onChange({ noe: type });
            }}
            variant={type === picked ? 'primary' : 'outline'}
          />
        ))}
      </div>
      {guessedTypeOfAccount(account) && <SuggestedMark />}
    </StepFrame>
  );
}

/**
 * Shows the recorded opening balance in the display currency and saves it together with a date.
 */
function BalanceStep({ account, busy, onChange, onSkip, progress }: StepProps) {
  const t = useTexts();
  const displayCurrencyId = useAtomValue(displayCurrencyProvider);
  const unit = useAtomValue(currencyFormatterProvider).symbolOf(displayCurrencyId);
  // Kept from the first render as the yardstick for whether the person changed anything.
  // Recomputing it later could make an untouched field look edited.
  const [before] = useState(() => fieldTextOf(readAmount(account.mojodiAvaliye), displayCurrencyId));
  const [text, setText] = useState(before);
  const [date, setDate] = useState(() => new Date(now()));
  const title = t('موجودی اولیه', 'Initial balance', 'الرصيد الأولي');
  const save = () => {
    // Clearing the field counts as leaving it alone, as does typing the former text again. The
    // stored amount is then written back as it was, without a trip through the display currency.
    // The date is saved in either case.
    const untouched = text === '' || text === before;
    void onChange({
      mojodiAvaliye: untouched ? account.mojodiAvaliye : amountText(rialsOfField(text, displayCurrencyId)),
      mojodiAvaliyeTarikh: date.toISOString(),
    });
  };
  return (
    <StepFrame
      buttons={
        <ButtonPair
          first={<AppButton fullWidth icon="check" label={t('ذخیره', 'Save', 'حفظ')} loading={busy} onPress={save} />}
          second={<SkipButton busy={busy} onPress={onSkip} />}
        />
      }
      icon="account_balance_wallet"
      message={t(
        'موجودیِ امروز و تاریخش کمک می‌کند حساب‌وکتاب‌ها از همین‌جا درست باشد.',
        'Today’s balance and its date keep your reports accurate.',
        'رصيد اليوم وتاريخه يساعدان على دقة التقارير.',
      )}
      progress={progress}
      title={title}
    >
      <AmountField label={`${title} (${unit})`} onChanged={setText} unit={unit} value={text} />
      <DateField label={t('تاریخِ این موجودی', 'Balance as of', 'تاريخ هذا الرصيد')} onChanged={setDate} value={date} />
    </StepFrame>
  );
}

/**
 * The answers are already stored by now, so the button only closes the sheet.
 */
function DoneStep({ account, progress }: StepProps) {
  const t = useTexts();
  const close = useCloseSheet();
  return (
    <StepFrame
      buttons={<AppButton fullWidth icon="check" label={t('تمام', 'Done', 'تم')} onPress={() => close()} />}
      icon="celebration"
      message={t(
        'اطلاعاتِ این حساب کامل شد؛ از این به بعد گزارش‌ها دقیق‌ترند.',
        'This account’s details are now complete; reports will be more accurate from now on.',
        'اكتملت معلومات هذا الحساب؛ ستكون التقارير أدق من الآن.',
      )}
      progress={progress}
      title={t(`«${account.name}» تکمیل شد`, `"${account.name}" is complete`, `اكتمل «${account.name}»`)}
    />
  );
}

/**
 * Disabled while a save runs, so that a question cannot be skipped while its answer is still being
 * written.
 */
function SkipButton({ busy, onPress }: { busy: boolean; onPress: () => void }) {
  const t = useTexts();
  return (
    <AppButton
      disabled={busy}
      fullWidth
      label={t('لازم ندارم', 'I don’t need this', 'لا أحتاج هذا')}
      onPress={onPress}
      variant="ghost"
    />
  );
}

/**
 * The children are optional because the last step has none. The progress may be false, which React
 * renders as nothing.
 */
interface StepFrameProps {
  icon: IconName;
  title: string;
  message: string;
  buttons: ReactNode;
  progress: ReactNode;
  children?: ReactNode;
}

/**
 * The element around the progress bar grows even when it is empty, which keeps the close button at
 * the end of the row. Closing here leaves the remaining questions unanswered, and
 * openAccountCompletion deals with that afterwards.
 */
function StepFrame({ icon, title, message, buttons, progress, children }: StepFrameProps) {
  const t = useTexts();
  const close = useCloseSheet();
  return (
    <AppSheetFrame footer={buttons} label={title}>
      <div className="flex items-center gap-8">
        <div className="grow">{progress}</div>
        <IconActionButton icon="close" label={t('بستن', 'Close', 'إغلاق')} onPress={() => close()} />
      </div>
      <div className="flex flex-col gap-14">
        <span className="mx-auto grid size-88 place-items-center rounded-full bg-primary-soft text-primary">
          <Icon name={icon} size={44} />
        </span>
        <div className="text-center">
          <h2 className="text-title font-black">{title}</h2>
          <p className="pt-6 text-body text-text-muted">{message}</p>
        </div>
        {children}
      </div>
    </AppSheetFrame>
  );
}
