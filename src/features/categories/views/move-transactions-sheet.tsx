// Moves all transactions of one category to another, in two steps: from where, then to where.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { useTexts } from '#core/state/language.ts';
import { collections, whenRead } from '#core/storage/index.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { tintOf } from '#core/ui/theme/palette.ts';
import { categoryTreeOrder } from '../logic/category-tree.ts';
import { visibleCategoriesProvider } from '../store/lists.ts';
import { moveTransactions } from '../store/refiling.ts';
import { CategoryIconBadge } from './category-badge.tsx';
import { useCategoryColor } from './category-color.ts';
import { CategoryListTile } from './category-list-tile.tsx';

/**
 * Lets the person pick a source category, then a target, and moves the transactions between them
 * through `moveTransactions`. One sheet serves both steps: as long as no source is set it lists
 * the sources, and once one is set it lists the possible targets. Going back clears the source and
 * so returns to the first list. A successful move closes the sheet and offers an undo, while a
 * failed one keeps the sheet open with both choices intact.
 */
export interface MoveTransactionsOptions {
  /** The type of the categories among which is moved. */
  type: string;
  /**
   * When given, the sheet opens at the target step. The person can still go back from there and
   * choose another source.
   */
  from?: TransactionCategory;
}

export const showMoveTransactions = (options: MoveTransactionsOptions) =>
  showAppSheet(() => <MoveTransactionsSheet {...options} />);

/**
 * `from` is only the starting value of `source`; after that the sheet's own state decides which
 * step is shown.
 */
function MoveTransactionsSheet({ type, from }: MoveTransactionsOptions) {
  const t = useTexts();
  const close = useCloseSheet();
  // Both steps draw on this one list. The target step also leaves out the source, so a category
  // can't be offered as its own target.
  const categories = categoryTreeOrder(useAtomValue(visibleCategoriesProvider)).filter(
    (category) => category.type === type,
  );
  const [source, setSource] = useState(from);
  // Undefined until a target is tapped; until then the footer names the target as missing and
  // `onSave` does nothing.
  const [targetId, setTargetId] = useState<string>();
  const [moving, setMoving] = useState(false);
  const [failed, setFailed] = useState(false);

  // They are read while the person still chooses.
  useEffect(() => void whenRead(collections.transaction.listProvider), []);

  // The target must go together with the source. Say A was to move to B and the person goes back
  // and picks B as the source: a kept target would still be B, no longer in the list but still
  // accepted by `onSave`.
  const backToSource = () => {
    setSource(undefined);
    setTargetId(undefined);
    setFailed(false);
  };
  // Takes both ids as arguments because the caller has already ruled out undefined for them. The
  // transactions move first, and only then does the sheet close and the undo message appear.
  const move = async (sourceId: string, targetId: string) => {
    setMoving(true);
    // Removes the message of an earlier failed try while the new one runs.
    setFailed(false);
    try {
      // Resolves to a function that takes the move back; it is kept for the undo message below.
      const undo = await moveTransactions(sourceId, targetId);
      close();
      tick();
      showUndoMessage({
        text: t('تراکنش‌ها جابه‌جا شدند', 'Transactions moved', 'تم نقل المعاملات'),
        icon: 'check',
        tone: 'success',
        // By the time undo is pressed the sheet has been closed, so a failure can't be shown in it
        // and goes to a toast instead.
        onAction: () => undo().catch(showErrorToast),
      });
    } catch {
      // Unlocks the list and the footer for another try. Source and target are left as they were,
      // so pressing save again repeats the same move.
      setMoving(false);
      setFailed(true);
    }
  };

  // Returning here also narrows `source` for the rest of the function, which reads its id and name
  // without further checks.
  if (!source) {
    return (
      <AppSheetFrame title={t('جابه‌جایی؛ دسته‌ی مبدأ', 'Move; source category', 'النقل؛ الفئة المصدر')}>
        <p className="pb-12 text-body">
          {t(
            'تراکنش‌های کدام دسته جابه‌جا شوند؟',
            'Which category’s transactions should be moved?',
            'معاملات أي فئة تريد نقلها؟',
          )}
        </p>
        {categories.map((category) => (
          <CategoryListTile category={category} key={category.id} onPress={() => setSource(category)} />
        ))}
      </AppSheetFrame>
    );
  }
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          cancelEnabled={!moving}
          cancelLabel={t('مرحله قبل', 'Previous step', 'الخطوة السابقة')}
          onCancel={backToSource}
          onSave={() => targetId && void move(source.id, targetId)}
          missing={[targetId === undefined && t('دسته‌ی مقصد', 'Target category', 'الفئة الوجهة')]}
          saveLabel={t('جابه‌جایی', 'Move', 'نقل')}
          saving={moving}
        />
      }
      title={t('جابه‌جایی؛ دسته‌ی مقصد', 'Move; destination category', 'النقل؛ الفئة الوجهة')}
    >
      <SourceCard onBack={backToSource} source={source} />
      {failed && (
        <p className="pt-12 text-body text-danger" role="alert">
          {t('جابه‌جایی ناموفق بود.', 'Move failed.', 'فشل النقل.')}
        </p>
      )}
      <p className="py-12 text-body">
        {t(
          `تراکنش‌های «${source.name}» به کدام دسته منتقل شوند؟`,
          `To which category should “${source.name}” transactions be moved?`,
          `إلى أي فئة تُنقل معاملات «${source.name}»؟`,
        )}
      </p>
      <div inert={moving}>
        {categories
          .filter(({ id }) => id !== source.id)
          .map((category) => (
            <CategoryListTile
              category={category}
              key={category.id}
              onPress={() => setTargetId(category.id)}
              selected={category.id === targetId}
            />
          ))}
      </div>
    </AppSheetFrame>
  );
}

/**
 * Shows the chosen source above the targets. The whole card is a button that leads back to the
 * first step, just as the footer's cancel button does.
 */
function SourceCard({ source, onBack }: { source: TransactionCategory; onBack: () => void }) {
  const t = useTexts();
  return (
    <Button
      className="flex w-full items-center gap-12 rounded-16 p-12 text-start"
      onPress={onBack}
      style={{ background: tintOf(useCategoryColor(source), 10) }}
    >
      <CategoryIconBadge category={source} />
      <span className="whole-words">
        <span className="block text-caption text-text-secondary">
          {t(
            'تراکنش‌های این دسته منتقل می‌شوند',
            'This category’s transactions will be moved',
            'ستُنقل معاملات هذه الفئة',
          )}
        </span>
        <span className="block font-bold">{source.name}</span>
      </span>
      <Icon className="text-icon-muted" name="arrow_back" size={20} />
    </Button>
  );
}
