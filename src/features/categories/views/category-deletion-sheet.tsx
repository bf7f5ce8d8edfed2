// Asks what becomes of a category's transactions before the category is deleted.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Checkbox } from 'react-aria-components/Checkbox';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/app-button.tsx';
import { AppCard } from '#core/ui/app-card.tsx';
import { CollapsibleSection } from '#core/ui/collapsible-section.tsx';
import { Icon } from '#core/ui/icon.tsx';
import { AppSheetFrame, showAppSheet, useCloseSheet } from '#core/ui/overlays.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { categoryTreeOrder } from '../logic/category-tree.ts';
import { visibleCategoriesProvider } from '../store/lists.ts';
import { deleteCategory } from '../store/removal.ts';
import { CategoryIconBadge } from './category-badge.tsx';
import { CategoryListTile } from './category-list-tile.tsx';

export const showCategoryDeletion = (category: TransactionCategory) =>
  showAppSheet(() => <CategoryDeletionSheet category={category} />);

function CategoryDeletionSheet({ category }: { category: TransactionCategory }) {
  const t = useTexts();
  const close = useCloseSheet();
  const [replacementId, setReplacementId] = useState<string | null>(null);
  const [isAccepted, setAccepted] = useState(false);
  const choose = (id: string | null) => {
    setReplacementId(id);
    setAccepted(false);
  };
  const candidates = categoryTreeOrder(useAtomValue(visibleCategoriesProvider)).filter(
    ({ id, type, parentId }) => type === category.type && id !== category.id && parentId !== category.id,
  );
  return (
    <AppSheetFrame
      footer={
        <AppButton
          disabled={!replacementId && !isAccepted}
          fullWidth
          icon={replacementId ? 'swap_horiz' : 'delete_outline'}
          label={
            replacementId
              ? t('انتقال و حذف دسته', 'Move and delete category', 'نقل وحذف الفئة')
              : t('حذف دسته', 'Delete category', 'حذف الفئة')
          }
          onPress={() => {
            close();
            deleteCategory(category, replacementId);
          }}
          variant="danger"
        />
      }
      title={t('حذف دسته', 'Delete category', 'حذف الفئة')}
    >
      <div className="flex flex-col gap-14">
        <AppCard padding="flex items-center gap-12 p-12" raised={false}>
          <CategoryIconBadge category={category} />
          <span className="min-w-0 grow font-semibold">{category.name}</span>
        </AppCard>
        {candidates.length > 0 && (
          <CollapsibleSection
            icon="swap_horiz"
            onCollapsed={() => choose(null)}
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
        {!replacementId && (
          <>
            <p className="flex items-center gap-10 rounded-16 border border-danger/30 bg-danger-soft p-12 text-caption text-danger-strong">
              <Icon name="warning_amber" size={20} />
              {t(
                'بدون انتخاب دسته‌ی جایگزین، همه‌ی تراکنش‌های این دسته هم حذف می‌شوند.',
                'Without choosing a replacement category, all of this category’s transactions will be deleted too.',
                'بدون اختيار فئة بديلة، ستُحذف جميع معاملات هذه الفئة أيضًا.',
              )}
            </p>
            <Checkbox
              className="flex min-h-44 items-center gap-10 text-body"
              isSelected={isAccepted}
              onChange={(accepted) => {
                tick();
                setAccepted(accepted);
              }}
            >
              <span
                className={`grid size-24 shrink-0 place-items-center rounded-8 border-[1.5px] text-white transition-colors duration-150 ${isAccepted ? 'border-danger bg-danger' : 'border-outline'}`}
              >
                {isAccepted && <Icon name="check" size={16} />}
              </span>
              {t(
                'می‌دانم و تراکنش‌های این دسته حذف شوند',
                'I understand, delete this category’s transactions',
                'أعلم، احذف معاملات هذه الفئة',
              )}
            </Checkbox>
          </>
        )}
      </div>
    </AppSheetFrame>
  );
}
