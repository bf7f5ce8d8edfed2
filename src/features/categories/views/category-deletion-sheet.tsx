// Asks what becomes of a category's transactions before the category is deleted.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { Texts } from '#core/model/language.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { AcceptLoss } from '#core/ui/fields/accept-loss.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { categoryTreeOrder } from '../logic/category-tree.ts';
import { visibleCategoriesProvider } from '../store/lists.ts';
import { deleteCategory, filedTransactionsProvider } from '../store/removal.ts';
import { CategoryIconBadge } from './category-badge.tsx';
import { CategoryListTile } from './category-list-tile.tsx';

/**
 * Settles what happens to a category's transactions and then deletes the category. The person
 * either picks a replacement from the categories of the same type or accepts that the transactions
 * are lost. The delete button stays disabled until one of these is done, unless the list of filed
 * transactions is known to be empty. A press closes the sheet and hands the category, the chosen
 * replacement and the filed transactions to deleteCategory. The replacement and the acceptance
 * live in this sheet alone, so opening it again starts with neither.
 */
export const showCategoryDeletion = (category: TransactionCategory) =>
  showAppSheet(() => <CategoryDeletionSheet category={category} />);

function CategoryDeletionSheet({ category }: { category: TransactionCategory }) {
  const t = useTexts();
  const close = useCloseSheet();
  // Null means that no replacement is chosen. The button's icon and label, the warning and the
  // deletion all depend on this one value.
  const [replacementId, setReplacementId] = useState<string | null>(null);
  const [isAccepted, setAccepted] = useState(false);
  // Each change of the replacement withdraws an earlier acceptance. If someone ticks the box,
  // picks another category and then toggles the section, which chooses null, the warning comes
  // back unticked and the button is disabled again.
  const choose = (id: string | null) => {
    setReplacementId(id);
    setAccepted(false);
  };
  const filed = useAtomValue(filedTransactionsProvider)(category.id);
  // A list that is still undefined does not count as empty. Until it is known, the button asks for
  // a replacement or an acceptance, just as for a category that holds transactions.
  const isEmpty = filed?.length === 0;
  // The type must match, and neither the category itself nor its direct subcategories can take
  // over the transactions. Deleting "Food" thus offers neither "Food" nor its child "Bakery".
  const candidates = categoryTreeOrder(useAtomValue(visibleCategoriesProvider)).filter(
    ({ id, type, parentId }) => type === category.type && id !== category.id && parentId !== category.id,
  );
  return (
    <AppSheetFrame
      footer={
        <AppButton
          disabled={!replacementId && !isEmpty && !isAccepted}
          fullWidth
          icon={replacementId ? 'swap_horiz' : 'delete_outline'}
          label={
            replacementId
              ? t('انتقال و حذف دسته', 'Move and delete category', 'نقل وحذف الفئة')
              : t('حذف دسته', 'Delete category', 'حذف الفئة')
          }
          onPress={() => {
            close();
            // A null replacement reaches this point only with an empty list or an accepted loss,
            // since the button is disabled otherwise.
            deleteCategory(category, replacementId, filed);
          }}
          variant="danger"
        />
      }
      title={t('حذف دسته', 'Delete category', 'حذف الفئة')}
    >
      <div className="flex flex-col gap-14">
        <AppCard padding="flex items-center gap-12 p-12" raised={false}>
          <CategoryIconBadge category={category} />
          <span className="whole-words font-semibold">{category.name}</span>
        </AppCard>
        {candidates.length > 0 && (
          <CollapsibleSection
            icon="swap_horiz"
            onToggled={() => choose(null)}
            subtitle={t('اختیاری', 'Optional', 'اختياري')}
            title={t(
              'انتقال تراکنش‌ها به دسته‌ی دیگر',
              'Move transactions to another category',
              'نقل المعاملات إلى فئة أخرى',
            )}
          >
            {candidates.map((candidate) => (
              <CategoryListTile
                category={candidate}
                key={candidate.id}
                onPress={() => choose(candidate.id)}
                selected={candidate.id === replacementId}
              />
            ))}
          </CollapsibleSection>
        )}
        {isEmpty && (
          <p className="text-caption text-text-muted">
            {t(
              'در این دسته تراکنشی نیست؛ با حذفش موجودی‌ها تغییر نمی‌کند.',
              'There are no transactions in this category; deleting it changes no balance.',
              'لا توجد معاملات في هذه الفئة؛ حذفها لا يغيّر أي رصيد.',
            )}
          </p>
        )}
        {!replacementId && !isEmpty && (
          <AcceptLoss
            acceptance={t(
              'می‌دانم و تراکنش‌های این دسته حذف شوند',
              'I understand, delete this category’s transactions',
              'أعلم، احذف معاملات هذه الفئة',
            )}
            isAccepted={isAccepted}
            onChanged={setAccepted}
            warning={lossText(t, filed?.length)}
          />
        )}
      </div>
    </AppSheetFrame>
  );
}

/** @param count undefined while nobody knows how many there are */
function lossText(t: Texts, count: number | undefined): string {
  // This phrase goes into the middle of the sentence below, so it must fit there in each language.
  // A count of 3 gives "3 transactions of this category", 1 gives the singular, and undefined
  // gives "all transactions". Zero does not arrive here, because the sheet hides the warning for
  // an empty list.
  const lost =
    count === undefined
      ? t('همه‌ی تراکنش‌های', 'all transactions', 'جميع معاملات')
      : t(`${count} تراکنشِ`, count === 1 ? '1 transaction' : `${count} transactions`, `${count} من معاملات`);
  return t(
    `بدون انتخاب دسته‌ی جایگزین، ${lost} این دسته هم حذف و موجودیِ حساب‌ها عوض می‌شود.`,
    `Without a replacement category, ${lost} of this category will be deleted too, and account balances change.`,
    `بدون اختيار فئة بديلة، ستُحذف ${lost} هذه الفئة أيضًا وتتغير أرصدة الحسابات.`,
  );
}
