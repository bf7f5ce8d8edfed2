// The page on which a household keeps its categories: one tab for expenses and one for incomes.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { formatNumber } from '#core/model/format.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { NoneFound } from '#core/ui/fields/search-box.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { SwipeSwitcher } from '#core/ui/motion/switchers.tsx';
import { guideToolbarAction, type ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { BelowHeader } from '#core/ui/pages/page-top-bar.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { SyncBanner } from '#features/sync-centre/index.ts';
import { categoryGroups, searchGroups } from '../logic/category-tree.ts';
import { visibleCategoriesProvider } from '../store/lists.ts';
import { categoriesToClassifyProvider } from '../store/need-questions.ts';
import { purgePublicCategories } from '../store/public-purge.ts';
import { CategoryTreeList } from './category-tree-list.tsx';
import { exportCategories } from './export-categories.ts';
import { showMoveTransactions } from './move-transactions-sheet.tsx';
import { openCategoryForm } from './open-category-form.tsx';
import { openNeedFlow } from './open-need-flow.ts';

/**
 * The keys of the two tabs, which are also the values of `type` in a category. The export uses the
 * list as well, to keep to these kinds.
 */
const types = ['hazine', 'daramad'] as const;

/**
 * The open tab and the search text narrow the visible categories down to what the tree shows. The
 * toolbar and the counts start from lists before the search, so typing changes neither. New
 * categories and moves take the kind of the open tab.
 */
export function CategoriesScreen() {
  const t = useTexts();
  const language = useLanguage();
  const [type, setType] = useState<(typeof types)[number]>('hazine');
  // Undefined means that the local list has not been read yet, which is something else than an
  // empty one. Below it keeps the page from claiming that there are no categories too early.
  const isRead = useAtomValue(collections['transaction-category'].listProvider) !== undefined;
  const visible = useAtomValue(visibleCategoriesProvider);
  const categories = visible.filter((category) => category.type === type);
  const [isEditing, setEditing] = useState(false);
  const [search, setSearch] = useState('');
  const query = search.trim();
  // The search works on groups of a parent with its children, while the list below takes a flat
  // array; each parent is therefore put back in front of its children. A search of spaces alone is
  // trimmed to nothing and shows everything.
  const found = query
    ? searchGroups(categoryGroups(categories), query).flatMap(({ parent, children }) => [parent, ...children])
    : categories;
  const mayCreate = useAtomValue(permissionSetProvider).allows('transaction_category_create');
  // Without the permission `undefined` is passed, so this page asks for no button at all.
  usePageAction(
    mayCreate
      ? {
          primary: {
            icon: 'add',
            label: t('دسته‌ی جدید', 'New category', 'فئة جديدة'),
            tourKey: 'cat.fab',
            onPress: () => void openCategoryForm({ type }),
          },
        }
      : undefined,
  );

  // Runs when the page is first shown. `void` drops the promise, since React would take a returned
  // value for a cleanup function.
  useEffect(() => void purgePublicCategories(), []);

  const [isCleaning, setCleaning] = useState(false);
  const cleanUp = async () => {
    // Set before the import, so that the spinner is already turning while the code of the sheet
    // loads.
    setCleaning(true);
    const { suggestCategoryCleanup } = await import('./suggestions-sheet.tsx');
    await suggestCategoryCleanup().finally(() => setCleaning(false));
  };
  const cleanupAction: ToolbarAction = {
    icon: 'auto_awesome',
    label: t('پیشنهاد مرتب‌سازی دسته‌ها', 'Suggest category cleanup', 'اقتراح ترتيب الفئات'),
    onPress: () => void cleanUp(),
  };
  const exportAction: ToolbarAction = {
    icon: 'download',
    label: t(...words.export),
    // Exports both tabs whatever is open or searched for, but leaves out categories of any other
    // type.
    onPress: () => void exportCategories(visible.filter((category) => types.some((type) => type === category.type))),
  };
  const editAction: ToolbarAction = {
    icon: isEditing ? 'check' : 'edit',
    label: isEditing ? t('تمام', 'Done', 'تم') : t('ویرایش دسته‌ها', 'Edit categories', 'تعديل الفئات'),
    ...(isEditing && { color: readableColorOf('primary') }),
    onPress: () => setEditing(!isEditing),
  };
  const moveAction: ToolbarAction = {
    icon: 'swap_horiz',
    label: t('جابه‌جایی تراکنش‌های یک دسته', 'Move a category’s transactions', 'نقل معاملات فئة'),
    // Only the kind is given here, so the source is still open. A move started from a row of the
    // list passes `from` too.
    onPress: () => void showMoveTransactions({ type }),
  };
  // While there are no categories at all the tabs carry no number. As soon as one exists, both do:
  // five expenses and no income give 5 and 0.
  const countOf = (type: string) =>
    visible.length > 0
      ? formatNumber(visible.filter((category) => category.type === type).length, { language })
      : undefined;
  // Moving needs a source and a target of the same kind, hence more than one category in the open
  // tab. Editing, cleanup and export need one visible category in either tab. During a search the
  // list leaves edit mode, but `isEditing` is kept, so the mode is back when the search is
  // cleared. An empty tab and a search without a match are told apart: only the first gets the
  // invitation to create a category.
  return (
    <AppPinnedHeaderPage
      actions={[
        ...(visible.length > 0 ? [editAction, cleanupAction] : []),
        ...(categories.length > 1 ? [moveAction] : []),
        ...(visible.length > 0 ? [exportAction] : []),
        guideToolbarAction(t, 'categories'),
      ]}
      maxVisibleActions={2}
      onSearchChanged={setSearch}
      searchHint={t('جست‌وجوی دسته…', 'Search category…', 'البحث عن فئة…')}
      title={t(...words.categories)}
      trailing={isCleaning && <BusySpinner size={18} />}
    >
      <SyncBanner />
      <div className="flex flex-col gap-12">
        <NeedQuestionsBanner />
        <BelowHeader>
          <TourTarget stepKey="cat.tabs">
            <SegmentedFilter
              label={t('نوع دسته', 'Kind of category', 'نوع الفئة')}
              onChanged={setType}
              segments={[
                { key: 'hazine', label: t(...words.expense), count: countOf('hazine') },
                { key: 'daramad', label: t(...words.income), count: countOf('daramad') },
              ]}
              selectedKey={type}
            />
          </TourTarget>
        </BelowHeader>
        <SwipeSwitcher onSwipeLeft={() => setType('hazine')} onSwipeRight={() => setType('daramad')}>
          {categories.length > 0 ? (
            <>
              {found.length === 0 && (
                <NoneFound text={t('دسته‌ای پیدا نشد', 'No category found', 'لم يتم العثور على فئة')} />
              )}
              <CategoryTreeList
                categories={found}
                isEditing={isEditing && !query}
                onMove={(from) => void showMoveTransactions({ type, from })}
              />
            </>
          ) : (
            <FirstFetch loading={!isRead}>
              <EmptyStateView
                icon="category"
                message={t(
                  'برای دسته‌بندی تراکنش‌ها دسته بسازید.',
                  'Create a category to organise your transactions.',
                  'أنشئ فئة لتنظيم معاملاتك.',
                )}
                title={t('دسته‌ای نیست', 'No categories', 'لا توجد فئات')}
              />
            </FirstFetch>
          )}
        </SwipeSwitcher>
      </div>
    </AppPinnedHeaderPage>
  );
}

/** Leads to the questions whose answers the reports on needs and wants still lack. */
function NeedQuestionsBanner() {
  const t = useTexts();
  const { length: count } = useAtomValue(categoriesToClassifyProvider);
  // With nothing left to classify the banner goes away by itself, as the count comes from a
  // provider that it listens to. The return stands after the hooks, which React needs to be called
  // in the same order each time.
  if (count === 0) return null;
  return (
    <AppCard
      onPress={() => void openNeedFlow()}
      padding="capped-growth flex items-center gap-10 px-14 py-12"
      raised={false}
      variant="warning"
    >
      <Icon className="text-warning" name="help_outline" size={20} />
      <span className="whole-words text-caption font-semibold">
        {t(
          `${count} دسته هنوز «ضروری/دلخواه»شان مشخص نیست`,
          `Need or want? Still open for ${count} categories`,
          `${count} فئة لا تزال بلا إجابة ضروري/اختياري`,
        )}
      </span>
      <Icon className="text-icon-muted" name="chevron_right" size={20} />
    </AppCard>
  );
}
