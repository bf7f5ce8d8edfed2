// What the banks wrote: each message waits here until it is a transaction, or is waved away.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { words } from '#core/model/words.ts';
import { pushRoute, Slot, useOrder } from '#core/navigation/index.ts';
import { useIsRtl, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { SegmentedFilter, type SegmentOption } from '#core/ui/fields/segmented-filter.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { SwipeSwitcher } from '#core/ui/motion/switchers.tsx';
import { guideToolbarAction, type ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { BelowHeader } from '#core/ui/pages/page-top-bar.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { bankAccountsByIdProvider } from '#features/accounts/index.ts';
import { smsAccessProvider } from '../../store/access.ts';
import { inboxMessagesProvider, unknownSendersProvider } from '../../store/inbox.ts';
import { ReadingGate } from '../access/reading-gate.tsx';
import { ReturnQuestions } from '../return-questions.tsx';
import { HistoryOffer } from '../review/history-offer.tsx';
import { openSenderSheet } from '../senders/open.tsx';
import { accountText, bankMessagesText, importAllText, pasteText } from '../texts.ts';
import { everyAccount, looseMessagesIn, messagesIn, transfersIn, unsureOwnersProvider } from './inbox.ts';
import { waveAway } from './message-actions.ts';
import { MessageCard } from './message-card.tsx';
import { OwnerCard } from './owner-card.tsx';
import { TransferCard } from './transfer-card.tsx';
import { UnknownSenderCard } from './unknown-sender-card.tsx';

/**
 * Shows the bank messages as a page with one tab per account, reached by pressing a tab or by
 * swiping. The page sets up the toolbar and answers an order to open a sender; inside the reading
 * gate, Inbox holds the chosen account and hands it to the tabs and to the list. The chosen
 * account is the only state kept here; the messages come from shared providers, so a message
 * recorded or dismissed elsewhere changes tabs, counts and list together. Messages that stand in a
 * card of their own are drawn above the list and left out of it.
 */
export function InboxScreen() {
  const t = useTexts();
  const { isSupported } = useAtomValue(smsAccessProvider);
  // An order that names a sender opens that sender's sheet over the inbox. The address is trimmed
  // first, and a blank one is ignored.
  useOrder(['sender'], true, (order) => {
    const address = order.get('sender')?.trim();
    if (address) void openSenderSheet({ address });
  });
  // Offered only where reading is supported; pasting stays in the toolbar either way.
  const importAll: ToolbarAction = {
    icon: 'history',
    label: importAllText(t),
    onPress: () => void pushRoute('/app/sms-import'),
  };
  return (
    <AppPinnedHeaderPage
      actions={[
        { icon: 'content_paste', label: pasteText(t), onPress: () => void pushRoute('/app/sms-paste-import') },
        ...(isSupported ? [importAll] : []),
        guideToolbarAction(t, 'bank-sms'),
      ]}
      title={bankMessagesText(t)}
    >
      <ReadingGate>
        <Inbox />
      </ReadingGate>
    </AppPinnedHeaderPage>
  );
}

/**
 * Derives the tabs from the messages themselves, so an account without messages has none. Messages
 * is keyed by the shown account, which makes React mount it afresh on each switch and not carry
 * local state from one account to the next.
 */
function Inbox() {
  const all = useAtomValue(inboxMessagesProvider);
  const [chosen, setChosen] = useState(everyAccount);
  // Each account once, in the order in which it first appears. Before the messages are read, the
  // Set is built from undefined and is simply empty.
  const accountIds = [...new Set(all?.map(({ accountId }) => accountId))];
  // An account whose last message was waved away is no longer offered.
  const shown = accountIds.includes(chosen) ? chosen : everyAccount;
  const tabs = [everyAccount, ...accountIds];
  // A step past either end finds no tab and keeps the present one. With the tabs all, a, b and b
  // shown, a step of 1 looks up index 3, gets undefined and stays on b; from all, a step of -1
  // looks up index -1 and stays as well.
  const move = (step: number) => setChosen(tabs[tabs.indexOf(shown) + step] ?? shown);
  // In a right-to-left language the next tab lies on the left, so the same swipe must step the
  // other way: a swipe to the left gives +1 in English and -1 in Persian.
  const forwards = useIsRtl() ? -1 : 1;
  // Undefined means not read yet, which differs from an empty list: that one goes on to Messages
  // and its empty state.
  if (!all) return <LoadingSkeleton padding="none" />;
  return (
    <div className="flex flex-col gap-14">
      <HistoryOffer />
      {accountIds.length > 1 && <AccountTabs accountIds={accountIds} chosen={shown} onChosen={setChosen} />}
      <SwipeSwitcher
        enabled={accountIds.length > 1}
        onSwipeLeft={() => move(forwards)}
        onSwipeRight={() => move(-forwards)}
      >
        <div className="min-h-[60dvh]">
          <Messages accountId={shown} key={shown} />
        </div>
      </SwipeSwitcher>
    </div>
  );
}

interface AccountTabsProps {
  /**
   * Without everyAccount, which AccountTabs puts in front itself.
   */
  accountIds: readonly string[];
  chosen: string;
  onChosen: (accountId: string) => void;
}

function AccountTabs({ accountIds, chosen, onChosen }: AccountTabsProps) {
  const t = useTexts();
  const accounts = useAtomValue(bankAccountsByIdProvider);
  const all = useAtomValue(inboxMessagesProvider) ?? [];
  // Counts what is not recorded, including messages that stand in transfer or owner cards, so a
  // tab's number can exceed the rows of its list. A count of 0 becomes null.
  const waitingOf = (accountId: string) =>
    all.filter((message) => !message.isRecorded && (accountId === everyAccount || message.accountId === accountId))
      .length || null;
  const segments: readonly SegmentOption[] = [
    { key: everyAccount, label: t(...words.all) },
    ...accountIds.map((key) => ({ key, label: accounts.get(key)?.name || accountText(t) })),
  ];
  return (
    <BelowHeader>
      <TourTarget stepKey="sms.tabs">
        <div>
          <SegmentedFilter
            expand={false}
            onChanged={onChosen}
            segments={segments.map((segment) => ({ ...segment, count: waitingOf(segment.key) }))}
            selectedKey={chosen}
          />
        </div>
      </TourTarget>
    </BelowHeader>
  );
}

/**
 * Stacks the questions and cards above the loose messages. Unknown senders and unsure owners are
 * not narrowed to the tab, since no account is settled for them; they appear whichever tab is
 * open.
 */
function Messages({ accountId }: { accountId: string }) {
  const t = useTexts();
  const messages = useAtomValue(looseMessagesIn(accountId)) ?? [];
  // Kept beside the loose list for two uses: the empty state must not appear when all messages of
  // an account stand in cards, and dismissing all acts on this fuller list. The button itself
  // depends on the loose list having more than one.
  const all = useAtomValue(messagesIn(accountId)) ?? [];
  const transfers = useAtomValue(transfersIn(accountId));
  const unknown = useAtomValue(unknownSendersProvider);
  const unsure = useAtomValue(unsureOwnersProvider);
  // The question and slot components get undefined for all accounts, not the marker that the atoms
  // of the inbox understand.
  const only = accountId === everyAccount ? undefined : accountId;
  if (all.length + unknown.length === 0) {
    return (
      <EmptyStateView
        icon="mark_email_read"
        message={t(
          'تراکنش‌های تشخیص‌داده‌شده از پیامک اینجا نمایش داده می‌شوند.',
          'Transactions detected from SMS appear here.',
          'تظهر هنا المعاملات المكتشفة من الرسائل.',
        )}
        title={t('پیامکی نیست', 'No messages', 'لا توجد رسائل')}
      />
    );
  }
  return (
    <div className="flex flex-col gap-10">
      {unknown.map((sender) => (
        <UnknownSenderCard key={sender.address} sender={sender} />
      ))}
      {unsure.map((message) => (
        <OwnerCard key={message.key} message={message} />
      ))}
      <ReturnQuestions accountId={only} />
      <Slot accountId={only} name="bankMessages" />
      {transfers.map((pair) => (
        <TransferCard key={pair.key} pair={pair} />
      ))}
      {messages.length > 1 && (
        <div className="self-end">
          <AppButton
            icon="visibility_off"
            label={t('نادیده گرفتن همه', 'Dismiss all', 'تجاهل الكل')}
            onPress={() => waveAway(all)}
            size="sm"
            variant="ghost"
          />
        </div>
      )}
      {/* A message is pushed aside itself. */}
      <div data-touchable="">
        <IncrementalListView
          itemBuilder={(message) => (
            <div className="pb-10">
              <MessageCard message={message} />
            </div>
          )}
          items={messages}
        />
      </div>
    </div>
  );
}
