// Asks for what is missing of an account, one question at a time. Each answer is kept at once.
import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect, useState } from 'react';
import { guessedTypeOfAccount } from '#core/model/account-type.ts';
import type { Texts } from '#core/model/language.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { currencyRatesProvider, displayCurrencyProvider } from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { FlowEnd, FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { FlowChoiceTile, GuidedFlowFrame, showGuidedFlow } from '#core/ui/pages/guided-flow.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { accountTypes } from '../logic/account-types.ts';
import { movedFrom, openingOf } from '../logic/balance.ts';
import { type CompletionStep, completionSteps, isAccountComplete, openingBalanceFor } from '../logic/completion.ts';
import { fieldCurrencyOf, fieldTextOf, heldOfField } from '../logic/money-field.ts';
import { heldByAccountProvider } from '../store/balances.ts';
import { declinedCompletionsProvider } from '../store/declined-completions.ts';
import { bankAccountsByIdProvider } from '../store/lists.ts';
import { correctionNote } from './correction-note.ts';
import { SuggestedMark } from './suggested-mark.tsx';

/** An account that is left incomplete is not asked about again. */
export async function askForAccountCompletion(accountId: string) {
  // Resolves when the flow is closed, whether by its last page or before it. What follows depends
  // on that order, since the answers are saved while the flow is open.
  await showGuidedFlow((close) => <AccountCompletionFlow accountId={accountId} onClose={close} />);
  // Read again from the store after the flow, because each saved answer replaces the record. An
  // account that has disappeared meanwhile is undefined here and is not marked as declined.
  const account = appStore().get(bankAccountsByIdProvider).get(accountId);
  // incompleteAccountsProvider leaves out the ids held here, so completeNextAccount moves on to
  // another account instead of returning to this one.
  if (account && !isAccountComplete(account)) appStore().set(declinedCompletionsProvider, accountId);
}

/**
 * Shared by all pages, so the flow can render whichever is due without knowing which it is. Each
 * page takes only the props it needs.
 */
interface StepProps {
  account: HesabBanki;
  busy: boolean;
  onAnswer: (part: Partial<HesabBanki>) => void;
  onSkip: () => void;
  onClose: () => void;
}

/**
 * The Record type demands an entry for every CompletionStep: a new step does not compile until it
 * has a colour and a page here. The pages are function declarations and thus hoisted, which allows
 * naming them above their bodies.
 */
const steps: Readonly<Record<CompletionStep, { color: string; Page: (props: StepProps) => ReactNode }>> = {
  type: { color: lightColors.info, Page: TypePage },
  balance: { color: lightColors.primary, Page: BalancePage },
  done: { color: lightColors.success, Page: DonePage },
};

function AccountCompletionFlow({ accountId, onClose }: { accountId: string; onClose: () => void }) {
  // Followed live by id rather than passed in as a record. A saved answer returns through this
  // line, and that alone moves the flow to its next step.
  const account = useAtomValue(bankAccountsByIdProvider).get(accountId);
  // Lives only as long as the open flow. Skipping a step writes nothing to the account.
  const [skipped, setSkipped] = useState<readonly CompletionStep[]>([]);
  const [busy, setBusy] = useState(false);
  // Counted once on opening with nothing skipped, so the total stands still while the remaining
  // steps shrink. Opened with three steps and two left, the index is 3 - 2 = 1.
  const [stepCount] = useState(() => (account ? completionSteps(account, []).length : 0));
  const isGone = !account;
  // Closing is a side effect and may not happen during rendering. The boolean, rather than the
  // account itself, keeps the effect from running again each time a save brings a new record.
  useEffect(() => {
    if (isGone) onClose();
  }, [isGone, onClose]);
  // Has to stay below the hooks, which React needs in the same order on every render.
  if (!account) return null;

  const answer = async (part: Partial<HesabBanki>) => {
    // Set before the save and cleared after it on success and failure alike, since the catch does
    // not rethrow. Without the clearing a failed save would leave the page locked.
    setBusy(true);
    try {
      // Saves the whole record with the answered part laid over it. If it fails, the account keeps
      // its old values, so the same question stays and can be answered again.
      await collections['hesab-banki'].save({ ...account, ...part });
    } catch (error) {
      showErrorToast(error);
    }
    setBusy(false);
  };
  // The position is not stored but derived from the account and the skipped steps. An answer and a
  // skip both advance the flow by shortening this list.
  const left = completionSteps(account, skipped);
  // Relies on completionSteps leaving at least one step, even when everything is answered or
  // skipped.
  const step = left[0]!;
  const { color, Page } = steps[step];
  return (
    <GuidedFlowFrame
      color={color}
      onClose={onClose}
      pageKey={step}
      stepCount={stepCount}
      stepIndex={stepCount - left.length}
    >
      <Page
        account={account}
        busy={busy}
        onAnswer={(part) => void answer(part)}
        onClose={onClose}
        onSkip={() => setSkipped([...skipped, step])}
      />
    </GuidedFlowFrame>
  );
}

/**
 * A tap on a tile is the whole answer; there is no separate save button.
 */
function TypePage({ account, busy, onAnswer, onSkip }: StepProps) {
  const t = useTexts();
  // Marks the tapped tile while its save runs. After a failed save the mark remains, and the same
  // tile can be tapped once more.
  const [picked, setPicked] = useState<string>();
  return (
    <FlowQuestion
      body={t(
        'با انتخابِ نوعِ حساب، گزارش‌ها و پیشنهادهای وارنو دقیق‌تر می‌شوند.',
        'Choosing the account type makes Varnu’s reports and suggestions more accurate.',
        'اختيار نوع الحساب يجعل تقارير واقتراحات وارنو أدق.',
      )}
      busy={busy}
      icon="category"
      scene={{ name: 'dataGaps', share: 0.2 }}
      onOther={onSkip}
      otherLabel={skipText(t)}
      title={t('این حساب چه نوعیه؟', 'What kind of account is this?', 'ما نوع هذا الحساب؟')}
    >
      <div className="grid grid-cols-2 gap-8">
        {accountTypes.map(({ type, icon, text }) => (
          <FlowChoiceTile
            icon={icon}
            id={`gf-hesab-noe-${type}`}
            key={type}
            label={text(t)}
            onPress={() => {
              // The tiles are not disabled during a save, so this stops a second tap from starting
              // another one.
              if (busy) return;
              setPicked(type);
              onAnswer({ noe: type });
            }}
            selected={type === picked}
          />
        ))}
      </div>
      {guessedTypeOfAccount(account) && (
        <div className="mx-auto">
          <SuggestedMark />
        </div>
      )}
    </FlowQuestion>
  );
}

/**
 * Works back from the present balance to what the account held at the chosen moment, and offers
 * that as the answer. The person may confirm it or type another amount.
 */
function BalancePage({ account, busy, onAnswer, onSkip }: StepProps) {
  const t = useTexts();
  const language = useLanguage();
  const listed = useAtomValue(collections.transaction.listProvider);
  // The empty list only keeps the calculation going until the transactions are read. The page
  // counts as busy for that long, because an amount worked out without them would ignore what
  // moved.
  const transactions = listed ?? [];
  const rates = useAtomValue(currencyRatesProvider);
  // Relies on heldByAccountProvider having an entry for this account.
  const { amount: balance, currencyId } = useAtomValue(heldByAccountProvider).get(account.id)!;
  const fieldCurrencyId = fieldCurrencyOf(currencyId, useAtomValue(displayCurrencyProvider));
  // Undefined means that nothing was typed, and then the field follows the amount worked out for
  // the chosen date. Once something is typed it stays, even if the date changes.
  const [typed, setTyped] = useState<string>();
  const [date, setDate] = useState(() => new Date(now()));
  const title = t('موجودی اولیه', 'Initial balance', 'الرصيد الأولي');
  // What is recorded already says how much the account held then; whoever keeps that changes no balance.
  const moment = date.toISOString();
  // Takes off what moved since the chosen moment. With a balance of 500 now and 200 moved since
  // then, the account held 300.
  const held = balance - movedFrom(account, moment, transactions, rates);
  const heldText = fieldTextOf(held, fieldCurrencyId);
  const text = typed ?? heldText;
  const save = () => {
    // An empty or unchanged field keeps the calculated number itself instead of reading it back
    // from its text. That way neither the sign nor the precision depends on how the field writes
    // it.
    const then = text === '' || text === heldText ? held : heldOfField(text, fieldCurrencyId);
    onAnswer(openingBalanceFor(account, then, moment, transactions, rates));
  };
  return (
    <FlowQuestion
      body={t(
        'موجودیِ امروز و تاریخش کمک می‌کند حساب‌وکتاب‌ها از همین‌جا درست باشد.',
        'Today’s balance and its date keep your reports accurate.',
        'رصيد اليوم وتاريخه يساعدان على دقة التقارير.',
      )}
      busy={busy || !listed}
      icon="account_balance_wallet"
      scene={{ name: 'safeWallet', share: 0.2 }}
      labelIcon="check"
      onAnswer={save}
      onOther={onSkip}
      otherLabel={skipText(t)}
      title={title}
    >
      <MoneyField
        currencyId={fieldCurrencyId}
        label={title}
        note={correctionNote(t, language, account)}
        onChanged={setTyped}
        // A balance below zero shows its sign until another one is typed.
        tone={text === heldText && held < 0 ? 'expense' : 'neutral'}
        value={text}
      />
      <DateField
        label={t('تاریخِ این موجودی', 'Balance as of', 'تاريخ هذا الرصيد')}
        onChanged={(day) => setDate(openingOf(day, now()))}
        value={date}
      />
    </FlowQuestion>
  );
}

/**
 * Saves nothing, as each answer was saved by its own page; its only action is to close the flow.
 */
function DonePage({ account, onClose }: StepProps) {
  const t = useTexts();
  return (
    <FlowEnd
      body={t(
        'اطلاعاتِ این حساب کامل شد؛ از این به بعد گزارش‌ها دقیق‌ترند.',
        'This account’s details are now complete; reports will be more accurate from now on.',
        'اكتملت معلومات هذا الحساب؛ ستكون التقارير أدق من الآن.',
      )}
      onClose={onClose}
      title={t(`«${account.name}» تکمیل شد`, `“${account.name}” is complete`, `اكتمل «${account.name}»`)}
    />
  );
}

/**
 * A const is not hoisted like the pages above, but they call it only when rendering, after the
 * module has loaded.
 */
const skipText = (t: Texts) => t('لازم ندارم', 'I don’t need this', 'لا أحتاج هذا');
