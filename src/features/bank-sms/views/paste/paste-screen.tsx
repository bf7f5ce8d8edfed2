// Makes transactions of messages that a person copied on the phone. It needs no permission and works everywhere.
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useState } from 'react';
import { words } from '#core/model/words.ts';
import { onBack, popRoute, usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { useWindowName } from '#core/ui/pages/document-title.ts';
import { FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { FlowPage, showGuidedFlow } from '#core/ui/pages/guided-flow.tsx';
import { PageLoader } from '#core/ui/pages/page-loader.tsx';
import { openAccountForm } from '#features/accounts/index.ts';
import { type BankMessage, messageKey } from '../../logic/message.ts';
import { readPasted } from '../../logic/pasted.ts';
import { accountsAtBanksProvider, areAccountsKnownProvider } from '../../store/accounts.ts';
import { accountReadingsProvider } from '../../store/readings.ts';
import { withWritten } from '../../store/written.ts';
import { ReviewList } from '../review/review-list.tsx';
import { FlowScreen } from '../setup/flow-screen.tsx';
import { bankMessagesText, reviewText } from '../texts.ts';
import { AccountStep } from './account-step.tsx';
import { PasteStep } from './paste-step.tsx';

/**
 * Leads from copied bank messages to recorded transactions, as a page of its own or as a guided
 * flow over another page. PasteFlow holds the messages, the chosen account and the position in the
 * steps, and the steps report back to it through callbacks. Pasting puts new messages in front,
 * moving one to another account reads it again, and recording takes messages out. The flow closes
 * by itself once the last one is recorded, while leaving the paste or review step with messages
 * still held asks first.
 */
type Step = 'account' | 'paste' | 'review';

/**
 * Without an account in the address of the page the query gives null, and the flow then asks when
 * there are several.
 */
export function PasteScreen() {
  useWindowName(bankMessagesText(useTexts()));
  return <PasteFlow accountId={usePage().query.get('account')} onClose={() => popRoute()} />;
}

/** For whoever is not to leave the page for it. */
export const openPasting = (accountId: string) =>
  showGuidedFlow((close) => <PasteFlow accountId={accountId} onClose={close} />);

interface PasteFlowProps {
  /** Null: the person chooses among several. */
  accountId: string | null;
  onClose: () => void;
}

function PasteFlow({ accountId: wanted, onClose }: PasteFlowProps) {
  const t = useTexts();
  const isRead = useAtomValue(areAccountsKnownProvider);
  const accounts = useAtomValue(accountsAtBanksProvider);
  const readings = useAtomValue(accountReadingsProvider);
  const [messages, setMessages] = useFormState<readonly BankMessage[]>([]);
  // Starts as the wanted account and changes in the account step, while the wanted one stays as it
  // came.
  const [chosenId, choose] = useState(wanted);
  const [reached, setReached] = useState(0);
  // This looks at the wanted account and not at the chosen one, so the list keeps its length after
  // a choice. Otherwise choosing would shorten it from three steps to two, and position 1 would
  // mean review instead of paste.
  const steps: readonly Step[] =
    accounts.length > 1 && wanted === null ? ['account', 'paste', 'review'] : ['paste', 'review'];
  // A position past the end stays on review: with two steps, position 2 finds nothing and falls
  // back.
  const step = steps[reached] ?? 'review';
  // A null or unknown id falls back to the first account, so this is undefined only when there are
  // no accounts.
  const account = accounts.find(({ id }) => id === chosenId) ?? accounts[0];
  // Undefined on the first step, which tells the paste step and the phone's way back to leave
  // instead of stepping back.
  const back = reached > 0 ? () => setReached(reached - 1) : undefined;
  const next = () => setReached(reached + 1);

  // Gives one message to another account: the person picks it, the text is read again the way that
  // account reads, and the result takes the place of the old message.
  const move = async (message: BankMessage) => {
    const accountId = await showActionSheet({
      title: t('حساب این تراکنش', 'Account for this transaction', 'حساب هذه المعاملة'),
      options: accounts.map(({ id, name }) => ({ key: id, label: name, icon: 'account_balance' })),
      present: message.accountId,
    });
    // Without a choice the message stays as it is.
    if (!accountId) return;
    // What an account in dollars is told means something else on one in rials.
    const reading = readings?.get(accountId);
    // When the readings are not there yet, or the text gives nothing for that account, the default
    // keeps the message as it was read before.
    const [read = message] = reading ? readPasted(message.body, reading, message.receivedAt).messages : [];
    const { messageId, receivedAt } = message;
    // The time of receipt is set after the spread, so the original one wins over that of the new
    // reading. The key is built from the new account and the old message id, and so it changes
    // with the move.
    const [moved] = withWritten([{ ...read, receivedAt, accountId, key: messageKey(accountId, messageId) }]);
    // The old key finds the place, since the moved message already carries a new one. The update
    // works on the list held at that moment, which may have changed while the sheet was open.
    setMessages((held) => held.map((other) => (other.key === message.key ? moved! : other)));
  };

  /** What was pasted is nowhere else. */
  const leave = async () => {
    // With nothing held the sheet is not shown at all.
    const mayLeave =
      messages.length === 0 ||
      (await showConfirmSheet({
        title: t('بدون ثبت بسته شود؟', 'Close without recording?', 'الإغلاق دون تسجيل؟'),
        message: t(
          `${messages.length} تراکنش هنوز ثبت نشده است.`,
          `${messages.length} transactions are not recorded yet.`,
          `${messages.length} معاملة لم تُسجَّل بعد.`,
        ),
        confirmLabel: t('بستن بدون ثبت', 'Close without recording', 'إغلاق دون تسجيل'),
        cancelLabel: t('ادامه', 'Continue', 'متابعة'),
        destructive: true,
      }));
    if (mayLeave) onClose();
  };
  // The phone's own way back leads one step back, too, and asks before it closes what was pasted.
  const stepBack = useEffectEvent(() => {
    // As an effect event this sees the present step and messages, although the listener is not
    // registered again for each change of them.
    if (back) back();
    else void leave();
    // Returned without waiting for the answer to the question whether to close.
    return true;
  });
  // On the first step with nothing pasted no listener is set, so the flow does not step in on the
  // phone's way back.
  const isBegun = reached > 0 || messages.length > 0;
  // What onBack returns serves as the clean-up of the effect, so the listener goes when the flow
  // does.
  useEffect(() => (isBegun ? onBack(() => stepBack()) : undefined), [isBegun]);

  // An empty list means "no account" only after the accounts are known; until then the loader
  // stands here.
  if (!account) return isRead ? <NoAccount onClose={onClose} /> : <PageLoader />;
  const pages = {
    account: () => (
      <AccountStep
        accounts={accounts}
        onClose={onClose}
        onChosen={(id) => {
          // React puts both changes into one render, so the paste step opens with the account just
          // chosen.
          choose(id);
          next();
        }}
        selectedId={account.id}
      />
    ),
    paste: () => (
      <PasteStep
        account={account}
        messages={messages}
        onAdded={(added) => setMessages((held) => [...added, ...held])}
        onBack={back ?? (() => void leave())}
        hasBack={back !== undefined}
        onNext={next}
      />
    ),
    review: () => (
      <FlowPage
        footer={
          <ButtonPair
            first={
              <AppButton
                fullWidth
                icon="check"
                label={t('پایان', 'Done', 'إنهاء')}
                onPress={() => void leave()}
                variant="ghost"
              />
            }
            second={<AppButton fullWidth label={t(...words.previous)} onPress={back} variant="ghost" />}
          />
        }
        hero={null}
        title={reviewText(t)}
      >
        <div className="text-start">
          <ReviewList
            fromInbox={false}
            messages={messages}
            offersBalance
            onMove={accounts.length > 1 ? (message) => void move(message) : undefined}
            onRecorded={(keys) => {
              // The check below still sees the list from before this removal, so it compares with
              // the recorded keys. With three held and two recorded one remains and the page
              // stays; with all three recorded it closes without a question.
              setMessages((held) => held.filter(({ key }) => !keys.includes(key)));
              // Nothing is left to look at.
              if (messages.every(({ key }) => keys.includes(key))) onClose();
            }}
          />
        </div>
      </FlowPage>
    ),
  };
  return (
    <FlowScreen onClose={() => void leave()} step={step} steps={steps}>
      {pages[step]()}
    </FlowScreen>
  );
}

/**
 * It has no next step of its own: PasteFlow shows its steps in place of this as soon as the
 * provider lists an account.
 */
function NoAccount({ onClose }: { onClose: () => void }) {
  const t = useTexts();
  return (
    <FlowScreen onClose={onClose} step="account" steps={['account']}>
      <FlowQuestion
        body={t(
          'اول یک حساب بانکی بساز تا بتوانی تراکنش‌ها را واردش کنی.',
          'Create a bank account first so you can import transactions into it.',
          'أنشئ حسابًا بنكيًا أولًا حتى تتمكن من استيراد المعاملات إليه.',
        )}
        icon="account_balance"
        scene={{ name: 'bankFees' }}
        label={t('ساختِ حساب بانکی', 'Create bank account', 'إنشاء حساب بنكي')}
        labelIcon="add"
        onAnswer={() => void openAccountForm()}
        onOther={onClose}
        title={t('حسابی نداری', 'No accounts yet', 'لا توجد حسابات بعد')}
      />
    </FlowScreen>
  );
}
