// Which transactions shall go to a category: all of them, except those that the person unticks.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { words } from '#core/model/words.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { SelectionCheckMark } from '#core/ui/lists/selection-bar.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { TitleOf } from './guided-tidy.tsx';

/** Completes with the ids of the ticked transactions, or with nothing. */
export const showBulkMoveSheet = (target: TransactionCategory, transactions: readonly Transaction[]) =>
  showAppSheet<readonly string[]>((close) => (
    <BulkMoveSheet onClose={close} target={target} transactions={transactions} />
  ));

/**
 * The sheet only collects a decision: it moves and saves nothing itself, but hands the ids back
 * through onClose.
 */
interface BulkMoveSheetProps {
  target: TransactionCategory;
  transactions: readonly Transaction[];
  /**
   * Called with the ticked ids to confirm and without an argument to cancel, so undefined means
   * that nothing shall be moved.
   */
  onClose: (ids?: readonly string[]) => void;
}

function BulkMoveSheet({ target: { name }, transactions, onClose }: BulkMoveSheetProps) {
  const t = useTexts();
  // Keeps the exceptions rather than the choice, so an empty list means that everything is ticked
  // and the sheet starts that way without copying the ids into state.
  const [unticked, setUnticked] = useState<readonly string[]>([]);
  // Derived on each render and in the order of transactions. With a, b and c given and b unticked,
  // this is a and c; ticking b again puts it back between them.
  const ticked = transactions.map(({ id }) => id).filter((id) => !unticked.includes(id));
  // Appears in the label of the confirm button. At 0 that button is disabled, so confirming cannot
  // return an empty list.
  const count = ticked.length;
  return (
    <AppSheetFrame
      footer={
        <ButtonPair
          first={
            <AppButton
              disabled={ticked.length === 0}
              fullWidth
              id="tidy-bulk-yes"
              label={t(`انتقالِ ${count} تا به «${name}»`, `Move ${count} to “${name}”`, `نقل ${count} إلى «${name}»`)}
              onPress={() => onClose(ticked)}
            />
          }
          second={
            <AppButton
              fullWidth
              id="tidy-bulk-no"
              label={t(...words.cancel)}
              onPress={() => onClose()}
              variant="ghost"
            />
          }
        />
      }
      title={t(`انتقال به «${name}»`, `Move to “${name}”`, `نقل إلى «${name}»`)}
    >
      <p className="pb-8 text-caption text-text-muted">
        {t(
          'هرکدوم رو نمی‌خوای جابه‌جا بشه، تیکش رو بردار.',
          'Untick any you don’t want to move.',
          'ألغِ تحديد ما لا تريد نقله.',
        )}
      </p>
      <ul className="flex flex-col">
        {transactions.map((transaction) => {
          const { id } = transaction;
          // Decides both the mark and what a press does: a ticked row adds its id to unticked, an
          // unticked one filters it out again. Either way a new array is set, because React skips
          // the render when state keeps the same reference.
          const isTicked = ticked.includes(id);
          return (
            <li key={id}>
              <button
                aria-pressed={isTicked}
                className="capped-growth flex w-full items-center gap-12 rounded-12 py-10 text-start"
                id={`tidy-bulk-row-${id}`}
                onClick={() => setUnticked(isTicked ? [...unticked, id] : unticked.filter((other) => other !== id))}
                type="button"
              >
                <SelectionCheckMark selected={isTicked} />
                <MoveRow transaction={transaction} />
              </button>
            </li>
          );
        })}
      </ul>
    </AppSheetFrame>
  );
}

/**
 * Shows where a transaction is now, so that it can be compared with the target named in the title
 * of the sheet.
 */
function MoveRow({ transaction }: { transaction: Transaction }) {
  const t = useTexts();
  const language = useLanguage();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const money = useMoney();
  const { description, tarikh, categoryId, mablagh, currencyId } = transaction;
  // Falls back to the uncategorised text when the lookup finds no category, which covers an id
  // that is not in the map, too.
  const place = categoriesById.get(categoryId ?? '')?.name ?? t('بی‌دسته', 'Uncategorised', 'بلا فئة');
  // Without a tarikh this stays falsy, and the row leaves out the date together with the dot after
  // it.
  const date = tarikh && formatJalaliDateShort(tarikh, now(), language);
  // The amount is formatted with the transaction's own currencyId; nothing is converted here,
  // unlike in totals that add several currencies up.
  return (
    <span className="flex min-w-0 grow flex-wrap items-center justify-end gap-x-8">
      <span className="min-w-0 grow basis-168">
        <span className="line-clamp-2 text-body font-semibold">
          <TitleOf title={description} />
        </span>
        <span className="block text-caption text-text-muted">
          {date && (
            <>
              <bdi>{date}</bdi> ·{' '}
            </>
          )}
          {t('الان: ', 'Now: ', 'حاليًا: ')}
          <bdi>{place}</bdi>
        </span>
      </span>
      <Amount className="text-body font-bold" text={money.own(mablagh, currencyId)} />
    </span>
  );
}
