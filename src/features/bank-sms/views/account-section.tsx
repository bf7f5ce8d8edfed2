// Bank messages on the page of one account: what waits to be recorded, and how the account is linked to its bank.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { pushRoute, Slot } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { smsAccessProvider } from '../store/access.ts';
import { unlinkedAccountsProvider } from '../store/accounts.ts';
import { smsSendersProvider } from '../store/senders.ts';
import { DriftNotice } from './drift-notice.tsx';
import { transfersIn, waitingIn } from './inbox/inbox.ts';
import { MessageCard } from './inbox/message-card.tsx';
import { TransferCard } from './inbox/transfer-card.tsx';
import { ReturnQuestions } from './return-questions.tsx';
import { AccountSenders } from './senders/account-senders.tsx';
import { bankMessagesText, importAllText, pasteText } from './texts.ts';
import { WaitingEntries } from './waiting-entries.tsx';

/** Nothing for cash, and for those who may not see messages. */
export function AccountMessages({ account: { id, noe } }: { account: HesabBanki }) {
  // The permission comes from the signed-in person's rights in the app, not from the phone. Both
  // have to be met for messages to appear, and the phone's side is handled inside Messages.
  const maySee = useAtomValue(permissionSetProvider).allows('sms_sender_menu');
  // When a condition fails the value is false, which React draws as nothing. Keeping the check out
  // here means that Messages, with all its subscriptions, is not mounted for a cash account.
  return maySee && noe !== 'cash' && <Messages accountId={id} />;
}

/**
 * Gathers what concerns one account, with the most pressing first: the missing link, open
 * questions and notices, then transfers and single messages, and the buttons last. Pasting stays
 * possible without the phone's permission, while the import of old messages needs canRead.
 */
function Messages({ accountId }: { accountId: string }) {
  const t = useTexts();
  const { canRead, isSupported } = useAtomValue(smsAccessProvider);
  // Jotai compares atoms by identity, so waitingIn and transfersIn have to return the same atom
  // for the same account on each render. A fresh one every time would make the component subscribe
  // anew without end.
  const waiting = useAtomValue(waitingIn(accountId));
  const transfers = useAtomValue(transfersIn(accountId));
  // The id inside the callback is that of the listed account and hides no outer name; accountId is
  // the one being looked for.
  const isUnlinked = useAtomValue(unlinkedAccountsProvider).some(({ id }) => id === accountId);
  // The senders can be absent, and the optional call then yields undefined, which ?? turns into
  // false. So an unlinked account offers no sender management until a sender is known to belong to
  // it.
  const hasSender = useAtomValue(smsSendersProvider)?.some(({ hesabBankiId }) => hesabBankiId === accountId) ?? false;
  // Counts single messages and leaves transfers out: with 3 waiting messages and 1 transfer the
  // subtitle says “3 pending SMS”, though four cards are drawn. At 0 it says that none are
  // pending, but without reading permission or a link there is no subtitle, as a zero would claim
  // more than is known.
  const count = waiting.length;
  return (
    <TitledCard
      icon="sms"
      subtitle={
        // Of an account that nobody linked nothing is known.
        !canRead || isUnlinked
          ? undefined
          : count > 0
            ? t(`${count} پیامکِ ثبت‌نشده`, `${count} pending SMS`, `${count} رسالة غير مسجّلة`)
            : t('پیامک ثبت‌نشده‌ای نیست', 'No pending SMS', 'لا توجد رسائل غير مسجَّلة')
      }
      title={bankMessagesText(t)}
    >
      <div className="flex flex-col gap-8">
        {isUnlinked && <LinkNotice accountId={accountId} />}
        <WaitingEntries accountId={accountId} />
        <ReturnQuestions accountId={accountId} />
        <DriftNotice accountId={accountId} />
        <Slot accountId={accountId} name="bankMessages" />
        {transfers.map((pair) => (
          <TransferCard key={pair.key} pair={pair} />
        ))}
        {waiting.map((message) => (
          <MessageCard compact key={message.key} message={message} />
        ))}
        {!isSupported && (
          <p className="text-caption text-text-muted">
            {t(
              'خواندن خودکار پیامک فقط روی Android پشتیبانی می‌شود.',
              'Automatic SMS reading is supported only on Android.',
              'قراءة الرسائل تلقائيًا مدعومة على Android فقط.',
            )}
          </p>
        )}
        <div className="flex flex-wrap gap-8 *:grow">
          <AppButton
            icon="content_paste"
            label={pasteText(t)}
            onPress={() => void pushRoute(`/app/sms-paste-import?account=${accountId}`)}
            size="sm"
            variant="light"
          />
          {canRead && (
            <AppButton
              icon="history"
              label={importAllText(t)}
              onPress={() => void pushRoute('/app/sms-import')}
              size="sm"
              variant="light"
            />
          )}
          {(!isUnlinked || hasSender) && (
            <AppButton
              icon="tune"
              label={t('مدیریت سرشماره‌ها', 'Manage SMS senders', 'إدارة مرسلي الرسائل')}
              onPress={() => void showSendersOf(accountId)}
              size="sm"
              variant="light"
            />
          )}
        </div>
      </div>
    </TitledCard>
  );
}

/**
 * Shown for unlinked accounts. The account travels in the address, so the linking page knows which
 * one is meant.
 */
function LinkNotice({ accountId }: { accountId: string }) {
  const t = useTexts();
  return (
    <>
      <p className="rounded-12 bg-warning-soft p-12 text-caption">
        {t(
          'این حساب هنوز به پیامکِ بانک وصل نیست؛ وصلش کن تا تراکنش‌ها خودشان پیدا شوند.',
          'This account isn’t linked to bank SMS yet; link it so transactions show up by themselves.',
          'هذا الحساب غير مرتبط برسائل البنك بعد؛ اربطه لتظهر المعاملات تلقائيًا.',
        )}
      </p>
      <AppButton
        fullWidth
        icon="link"
        label={t('اتصالِ پیامک', 'Link SMS', 'ربط الرسائل')}
        onPress={() => void pushRoute(`/app/sms-link?account=${accountId}`)}
      />
    </>
  );
}

/**
 * Opens the sheet without a result, hence void: there is nothing for the caller to wait for or to
 * evaluate.
 */
const showSendersOf = (accountId: string) => showAppSheet<void>(() => <SendersSheet accountId={accountId} />);

/**
 * A component of its own because the sheet's title needs the texts hook, which cannot be called in
 * the plain function above.
 */
function SendersSheet({ accountId }: { accountId: string }) {
  const t = useTexts();
  return (
    <AppSheetFrame title={t('سرشماره‌های این حساب', 'Senders for this account', 'مرسلو هذا الحساب')}>
      <AccountSenders accountId={accountId} />
    </AppSheetFrame>
  );
}
