/*
 * Shows bank messages grouped by account, lets a person tick them and give them categories, and
 * records the ticked ones together. One review object, made from the messages, holds ticks and
 * categories and is handed to the rows, totals and settings, so a change in one shows in the
 * others. Account balances are ticked separately. On recording, the transactions are saved first,
 * then the caller is told their keys, and only then are the balances set. The list never removes
 * messages itself: whoever passes them in has to drop the recorded ones.
 */
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { tr, useTexts } from '#core/state/language.ts';
import { toldBalancesProvider } from '#core/state/told-balances.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showSaveFailure, showToast } from '#core/ui/messages/toast.tsx';
import { PageFooter } from '#core/ui/pages/page-footer.tsx';
import type { BankMessage } from '../../logic/message.ts';
import { latestBalanceOf, openingBalanceOf, type StatedBalance } from '../../logic/review.ts';
import { recordMessages, setLatestBalances, setOpeningBalances } from '../../store/record.ts';
import { TransferCard } from '../inbox/transfer-card.tsx';
import { AccountBalances, AccountHead } from './account-head.tsx';
import { ReviewSettings, ReviewTotals, TransferNotice, UnsureNotice } from './review-head.tsx';
import { ReviewRow } from './review-row.tsx';
import { useReview, useTicks } from './review-state.ts';

export interface ReviewListProps {
  messages: readonly BankMessage[];
  /** They were recorded, and are to leave the list. */
  onRecorded: (keys: readonly string[]) => void;
  /** False for texts that were pasted. */
  fromInbox: boolean;
  /** Offers to set an account to the balance that its newest message states. */
  offersBalance?: boolean;
  header?: ReactNode;
  /** Another account for one of them. */
  onMove?: (message: BankMessage) => void;
}

/** From so many on it asks once more. */
const manyMessages = 50;

export function ReviewList(props: ReviewListProps) {
  const { messages, onRecorded, fromInbox, offersBalance = false, header, onMove } = props;
  const t = useTexts();
  const review = useReview(messages, fromInbox);
  // Whoever copies a message has it before their eyes, with the balance below it.
  const latest = useTicks(!fromInbox && offersBalance);
  // No account is ticked at first, so an opening balance is set only where the person asks for it.
  // The ticks here and in latest are keyed by account id, unlike those inside review, which are
  // keyed by message.
  const opening = useTicks();
  const [busy, setBusy] = useState(false);
  const { shown, selected, counted } = review;
  // Accounts come in the order of their first shown message, and messages keep their order within
  // each. An account whose messages are all repeats or parts of transfers has no group, hence no
  // head and no balance row.
  const groups = [...Map.groupBy(shown, ({ accountId }) => accountId)];
  // Takes counted rather than shown or selected. Messages that belong to a transfer are still
  // included, and unticking one doesn't change what the balance is worked out from.
  const countedOf = (accountId: string) => counted.filter((message) => message.accountId === accountId);
  // True if a ticked message has neither a sure category nor a usual one for its direction. One
  // such message is enough to disable the record button for all.
  const lacksCategory = selected.some((message) => !review.categoryOf(message));

  const told = useAtomValue(toldBalancesProvider);
  // Without offersBalance this gives undefined for every account, so nothing is offered or set
  // whatever the ticks say.
  const latestOf = (accountId: string) =>
    offersBalance ? latestBalanceOf(countedOf(accountId), told[accountId]) : undefined;

  // Keeps the accounts that are ticked and also have a balance to read. Both tests are needed,
  // because latest can start with every account ticked, even those whose messages state none. With
  // 3 groups, 2 of them ticked and 1 of those without a balance, the map has a single entry. Its
  // size also decides whether the settings mention a balance.
  const balancesOf = (ticks: typeof latest, read: (accountId: string) => StatedBalance | undefined) =>
    new Map(
      groups.flatMap(([accountId]): [string, StatedBalance][] => {
        const balance = ticks.has(accountId) ? read(accountId) : undefined;
        return balance ? [[accountId, balance]] : [];
      }),
    );
  const record = async () => {
    const count = selected.length;
    // Exactly 50 go straight on, and 51 ask first. It stands before setBusy, so a refusal leaves
    // the list and the button just as they were.
    if (count > manyMessages && !(await confirmMany(count))) return;
    const openingBalances = balancesOf(opening, (accountId) => openingBalanceOf(countedOf(accountId)));
    const latestBalances = balancesOf(latest, latestOf);
    // The busy state covers everything up to the last balance. If saving the transactions fails,
    // onRecorded is not reached and the messages stay in the list. If only the opening balances
    // fail, the messages are already gone from it, the latest balances are skipped and the failure
    // is shown after the success toast.
    setBusy(true);
    try {
      await recordMessages(selected, await review.finalCategories());
      // Whatever becomes of the balances, nothing is recorded a second time.
      onRecorded(selected.map(({ key }) => key));
      const title = tr(`${count} تراکنش ثبت شد`, `${count} transactions recorded`, `تم تسجيل ${count} معاملة`);
      showToast({ kind: 'success', title });
      await setOpeningBalances(openingBalances);
      if (latestBalances.size > 0) tellOfBalances(latestBalances.size, await setLatestBalances(latestBalances));
    } catch (error) {
      showSaveFailure(error);
    }
    // Reached after success and failure alike, since the catch does not pass the error on.
    setBusy(false);
  };

  // Flattens the groups into one list, a head before the messages of each account, so that the
  // list view can build them bit by bit. Two accounts with 3 and 1 messages give 6 rows. The
  // builder tells the two kinds apart by the presence of message, so a head row must never carry
  // that property.
  const rows = groups.flatMap(([accountId, ofAccount]) => [
    { accountId, ofAccount },
    ...ofAccount.map((message) => ({ message })),
  ]);
  // The footer differs by origin: for pasted texts the button stays, disabled, when nothing is
  // ticked, while for the inbox it disappears until something is. Transfer cards stand in the
  // header and report both of their keys at once, so neither half is left behind.
  return (
    <div>
      <IncrementalListView
        header={
          <>
            {header}
            <TransferNotice review={review} />
            {review.transfers.map((pair) => (
              <TransferCard
                fromInbox={fromInbox}
                isPlain
                key={pair.key}
                onRecorded={() => onRecorded([pair.withdrawal.key, pair.deposit.key])}
                onSeparate={() => review.separate.flip([pair.key])}
                pair={pair}
              />
            ))}
            <UnsureNotice review={review} />
            {shown.length > 0 && <ReviewTotals review={review} />}
          </>
        }
        itemBuilder={(row) =>
          'message' in row ? (
            <div className="pb-8">
              <ReviewRow
                message={row.message}
                onMove={onMove}
                onRecorded={() => onRecorded([row.message.key])}
                review={review}
              />
            </div>
          ) : (
            <AccountHead accountId={row.accountId} messages={row.ofAccount} review={review} />
          )
        }
        items={rows}
      />
      {shown.length > 0 && (
        <ReviewSettings review={review} setsBalance={balancesOf(latest, latestOf).size > 0}>
          {groups.map(([accountId, ofAccount]) => (
            <AccountBalances
              accountId={accountId}
              counted={countedOf(accountId)}
              key={accountId}
              latest={latest}
              latestBalance={latestOf(accountId)}
              messages={ofAccount}
              opening={opening}
              review={review}
            />
          ))}
        </ReviewSettings>
      )}
      {(selected.length > 0 || (shown.length > 0 && !fromInbox)) && (
        <PageFooter>
          <AppButton
            disabled={selected.length === 0 || lacksCategory}
            fullWidth
            glow
            icon="playlist_add_check"
            label={t(
              `ثبت ${selected.length} تراکنش`,
              `Record ${selected.length} transactions`,
              `تسجيل ${selected.length} معاملة`,
            )}
            loading={busy}
            onPress={() => void record()}
          />
        </PageFooter>
      )}
    </div>
  );
}

const confirmMany = (count: number) =>
  showConfirmSheet({
    title: tr(`${count} تراکنش ثبت شود؟`, `Record ${count} transactions?`, `تسجيل ${count} معاملة؟`),
    message: tr(
      'این تراکنش‌ها یک‌جا ثبت می‌شوند. می‌توانی بعداً تک‌به‌تک ویرایش یا حذفشان کنی.',
      'These transactions will be recorded at once. You can edit or delete them individually later.',
      'ستُسجَّل هذه المعاملات دفعة واحدة. يمكنك لاحقًا تعديلها أو حذفها واحدة واحدة.',
    ),
    confirmLabel: tr('ثبت همه', 'Record all', 'تسجيل الكل'),
    icon: 'playlist_add_check',
  });

/**
 * Success is told only if as many were set as were wanted. With 3 wanted and 2 set, the failure
 * toast appears. The transactions are recorded by then and are not touched.
 */
function tellOfBalances(wanted: number, count: number) {
  if (count === wanted) {
    const title = tr(
      `موجودی ${count} حساب به‌روزرسانی شد`,
      `${count} account balances updated`,
      `تم تحديث رصيد ${count} حساب`,
    );
    showToast({ kind: 'success', icon: 'price_change', title });
  } else {
    const title = tr(
      'تنظیمِ موجودی انجام نشد؛ بعداً از صفحه‌ی حساب امتحان کن.',
      'Couldn’t set the balance; try later from the account page.',
      'تعذّر ضبط الرصيد؛ جرّب لاحقًا من صفحة الحساب.',
    );
    showToast({ kind: 'danger', title });
  }
}
