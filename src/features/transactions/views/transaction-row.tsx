// One transaction as every list shows it: category, title, what is special about it, its sync state and its amount.
import { useAtomValue } from 'jotai';
import { useId } from 'react';
import {
  RecordSyncIcon,
  type RecordSyncMark,
  RecordSyncStatusLine,
  SyncStateMarker,
  useRecordSyncState,
} from '#core/live/sync-marks.tsx';
import { formatNumber } from '#core/model/format.ts';
import { rialsOf } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { words } from '#core/model/words.ts';
import { currencyRatesProvider, SignedAmount } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { SelectionCheckMark } from '#core/ui/lists/selection-bar.tsx';
import { type SwipeAction, SwipeActionRow } from '#core/ui/lists/swipe-action-row.tsx';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import type { CategoriesById } from '#features/categories/index.ts';
import { CategoryIconBadge, categoryPathLabel } from '#features/categories/index.ts';
import { photoCountText, usePhotoCount } from '#features/files/index.ts';
import { signedAmountOf } from '../logic/signed-amount.ts';

export interface TransactionRowProps {
  transaction: Transaction;
  categoriesById: CategoriesById;
  /** Where no heading names the day. */
  day?: string;
  /** On the page of an account: what the transaction did to this one. */
  accountId?: string;
  /**
   * An ordinary press. While rows are being chosen, the same callback is what switches the choice
   * of this row, so the list has to pass one that fits the mode.
   */
  onPress: () => void;
  /** Lets the row be swiped away. */
  onDelete?: () => void;
  /** Offers to share the expense in a group. */
  onSplit?: () => void;
  /** By a long touch, the right mouse button or the menu key. */
  onLongPress?: () => void;
  /** While rows are being chosen: whether this one is. */
  selected?: boolean;
}

/**
 * Draws the same content in one of two shells: a plain toggle button while rows are being chosen,
 * otherwise a row that can be swiped and has a menu. The optional callbacks decide what is
 * offered; without onSplit and onDelete there is nothing to swipe for.
 */
export function TransactionRow(props: TransactionRowProps) {
  const { transaction, categoriesById, day, accountId, onPress, onDelete, onSplit, onLongPress, selected } = props;
  const t = useTexts();
  // Read once here and handed down, so the marker around the row and the icon and status line
  // inside it show the same state.
  const syncState = useRecordSyncState('transaction', transaction.id);
  // Both ids are made here because two components need them: RowContent puts them on the name and
  // the amount, and the swipe row is labelled by the pair.
  const nameId = useId();
  const amountId = useId();
  const content = (
    <RowContent
      accountId={accountId}
      amountId={amountId}
      categoriesById={categoriesById}
      day={day}
      nameId={nameId}
      syncState={syncState}
      transaction={transaction}
    />
  );
  // A missing callback leaves undefined in its place, which the filter below removes. The same
  // list feeds the swipe actions and the menu, so the two cannot offer different things.
  const offered: readonly (SwipeAction | undefined)[] = [
    onSplit && { key: 'dong', label: t('دنگ', 'Split', 'تقسيم'), icon: 'groups', color: 'primary' },
    onDelete && { key: 'delete', label: t(...words.delete), icon: 'delete_outline', color: 'danger' },
  ];
  const actions = offered.filter((action) => action !== undefined);
  // Everything that isn't 'dong' ends in deletion. A further action in the list above needs its
  // own branch here, or choosing it would delete the transaction.
  const run = (key: string) => (key === 'dong' ? onSplit?.() : onDelete?.());
  // Gives the swipe actions to people who don't swipe, with selecting several rows as the first
  // option. It is wired up only when onLongPress exists, because that option depends on it.
  const showMenu = async () => {
    const chosen = await showActionSheet({
      title: transaction.description || t('تراکنش', 'Transaction', 'معاملة'),
      options: [
        { key: 'select', label: t('انتخاب چند تراکنش', 'Select several', 'تحديد عدة معاملات'), icon: 'check_circle' },
        ...actions.map(({ key, label, icon }) => ({ key, label, icon })),
      ],
    });
    // Selecting starts the same way as a long touch. A sheet closed without a choice matches
    // neither branch, so nothing happens.
    if (chosen === 'select') onLongPress?.();
    else if (chosen) run(chosen);
  };
  // Compared with undefined on purpose: false means that rows are being chosen and this one isn't,
  // and it must still get the toggle button. In this mode there is no swiping and no menu, so a
  // row cannot be deleted by accident while choosing.
  if (selected !== undefined) {
    return (
      <SyncStateMarker state={selected ? 'synced' : syncState}>
        <button
          aria-pressed={selected}
          className={`capped-growth flex w-full items-center gap-12 px-14 py-12 text-start -outline-offset-3 ${selected ? 'bg-primary/8' : ''}`}
          data-row={transaction.id}
          onClick={onPress}
          ref={selected ? keepFocus : undefined}
          type="button"
        >
          <SelectionCheckMark selected={selected} />
          {content}
        </button>
      </SyncStateMarker>
    );
  }
  // Named by the ids of name and amount, so that a screen reader announces these two and not every
  // badge in the row.
  return (
    <SwipeActionRow
      actions={actions}
      labelledBy={`${nameId} ${amountId}`}
      onAction={run}
      onLongPress={onLongPress}
      onMenu={onLongPress && (() => void showMenu())}
      onPress={onPress}
      radius={0}
      rowId={transaction.id}
    >
      <SyncStateMarker state={syncState}>
        <div className="capped-growth flex items-center px-14 py-12">{content}</div>
      </SyncStateMarker>
    </SwipeActionRow>
  );
}

/** The row with which choosing began is drawn anew: whoever is at the keyboard stays on it. */
function keepFocus(row: HTMLElement | null) {
  // The browser falls back to the body when the focused element is removed, so this test takes the
  // focus only if it was lost that way and not from another control. React also calls the function
  // with null when the button goes away, hence the optional call. preventScroll keeps the list
  // from jumping.
  if (document.activeElement === document.body) row?.focus({ preventScroll: true });
}

interface RowContentProps extends Pick<TransactionRowProps, 'transaction' | 'categoriesById' | 'day' | 'accountId'> {
  syncState: RecordSyncMark;
  nameId: string;
  amountId: string;
}

/**
 * Lays out the content shared by both shells. The category leads when it is known and the
 * description moves to the second line; otherwise the description takes the first line.
 */
function RowContent({ transaction, categoriesById, day, accountId, syncState, nameId, amountId }: RowContentProps) {
  const t = useTexts();
  const rates = useAtomValue(currencyRatesProvider);
  const { description, categoryId, dongTransactionId, includeInReport, currencyId } = transaction;
  // The stored count on the record goes in along with the id; the badge appears only when the
  // result is above 0.
  const photoCount = usePhotoCount(transaction.id, transaction.rasidCount);
  // A transfer gets a sign only when accountId is given: seen from one account, money came or
  // went, but in a general list it did both.
  const isTransfer = transaction.transactionType === 'enteghal';
  const category = categoriesById.get(categoryId ?? '');
  // Decides where the description goes. With a category "Food" and a description "bread", the
  // title is Food and bread stands below it; without a category, bread is the title and the second
  // line has no name. nameId follows the same test, so exactly one element carries it.
  const hasOwnName = category && description;
  // The fallback word is used only if there is neither a known category nor a description.
  const title = category
    ? categoryPathLabel(category, categoriesById)
    : (description ?? t('تراکنش', 'Transaction', 'معاملة'));
  return (
    <span className="flex min-w-0 grow items-center gap-12">
      <CategoryIconBadge category={category} fallbackIcon="swap_horiz" />
      <span className="flex whole-words flex-wrap items-center justify-end gap-x-8">
        <span className="min-w-0 grow basis-112">
          <span className="flex flex-wrap items-center gap-x-6 gap-y-2">
            <span
              className="line-clamp-2 max-w-max grow basis-56 text-body font-semibold"
              id={hasOwnName ? undefined : nameId}
            >
              {title}
            </span>
            {dongTransactionId && <SplitBadge />}
            {photoCount > 0 && <ReceiptCountBadge count={photoCount} />}
            {!includeInReport && (
              <Mark icon="visibility_off" label={t('خارج از گزارش', 'Excluded from reports', 'مُستبعَد من التقارير')} />
            )}
            {transaction.bankState && <BankStateMark state={transaction.bankState} />}
            {rialsOf(transaction, rates) === null && (
              <Mark
                icon="currency_exchange"
                label={t(
                  'نرخِ این ارز را نداریم؛ در جمع‌ها حساب نشده',
                  'No exchange rate yet: not counted in totals',
                  'لا يوجد سعر صرف بعد؛ غير محسوبة في المجاميع',
                )}
              />
            )}
          </span>
          {(hasOwnName || day) && (
            <span className="line-clamp-1 text-caption text-text-muted">
              {day}
              {day && hasOwnName && ' • '}
              {hasOwnName && <bdi id={nameId}>{description}</bdi>}
            </span>
          )}
          <RecordSyncStatusLine state={syncState} />
        </span>
        <span className="flex items-center">
          <RecordSyncIcon state={syncState} />
          <SignedAmount
            amount={signedAmountOf(transaction, accountId)}
            className="text-body"
            currencyId={currencyId}
            hasSign={!isTransfer || accountId !== undefined}
            id={amountId}
            isTransfer={isTransfer}
            wraps
          />
        </span>
      </span>
    </span>
  );
}

function SplitBadge() {
  const t = useTexts();
  return (
    <span className="flex shrink-0 items-center gap-3 rounded-full bg-primary/12 px-7 py-2 text-label-small font-bold text-primary">
      <Icon name="groups" size={12} />
      {t('دنگ', 'Split', 'تقسيم')}
    </span>
  );
}

function ReceiptCountBadge({ count }: { count: number }) {
  const t = useTexts();
  const language = useLanguage();
  // A single photo is shown by the icon alone; from two on, the number stands next to it. The
  // label gets the count in both cases.
  const text = count > 1 ? formatNumber(count, { language }) : undefined;
  return <Mark icon="image" label={photoCountText(t, count)} text={text} />;
}

/** Why it counts in no balance and no sum. */
function BankStateMark({ state }: { state: string }) {
  const t = useTexts();
  // Only 'twice' has a mark of its own; any other state is shown as not yet moved. A new state
  // would silently get that second label, so it needs its own case here.
  return state === 'twice' ? (
    <Mark
      icon="content_copy"
      label={t('دوبار نوشته شده؛ یک بار حساب می‌شود', 'Written down twice: counts once', 'مكتوبة مرتين؛ تُحسب مرة واحدة')}
    />
  ) : (
    <Mark
      icon="schedule"
      label={t(
        'به گفته‌ی بانک هنوز جابه‌جا نشده؛ در موجودی نیست',
        'By the bank’s balance it hasn’t moved yet: not counted',
        'حسب رصيد البنك لم تتحرك بعد؛ غير محسوبة',
      )}
    />
  );
}

/** A small grey pill; its label is for screen readers and pointers. */
function Mark({ icon, label, text }: { icon: IconName; label: string; text?: string }) {
  // The role makes assistive technology treat the pill as one image and read its label instead of
  // the icon and the number inside; the title shows the same words to a mouse.
  return (
    <span
      aria-label={label}
      className="flex shrink-0 items-center gap-2 rounded-full bg-text-muted/12 px-4 py-3 text-label-small font-bold leading-[1.1] text-text-muted"
      role="img"
      title={label}
    >
      <Icon name={icon} size={13} />
      {text}
    </span>
  );
}
