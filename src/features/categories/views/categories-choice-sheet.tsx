// Ticks any number of categories, for what watches several at once.
import { useAtomValue } from 'jotai';
import { Fragment } from 'react';
import { Checkbox } from 'react-aria-components/Checkbox';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { SelectionCheckMark } from '#core/ui/lists/selection-bar.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { GroupHeading } from '#core/ui/pages/headings.tsx';
import { categoryTreeOrder } from '../logic/category-tree.ts';
import { visibleCategoriesProvider } from '../store/lists.ts';
import { CategoryIconBadge } from './category-badge.tsx';

/** Completes with the ticked ids, or with nothing. Ids of categories that are gone stay as they were. */
export const chooseCategories = (chosenIds: ReadonlySet<string>): Promise<ReadonlySet<string> | undefined> =>
  showAppSheet<ReadonlySet<string>>(() => <CategoriesChoiceSheet chosenIds={chosenIds} />);

/**
 * The ticks live here until the sheet closes: saving hands over the whole set, cancelling closes
 * without a value, and the caller then gets `undefined`, which differs from an empty set.
 */
function CategoriesChoiceSheet({ chosenIds }: { chosenIds: ReadonlySet<string> }) {
  const t = useTexts();
  const close = useCloseSheet();
  const categories = useAtomValue(visibleCategoriesProvider);
  const [ticked, setTicked] = useFormState(chosenIds);
  // Builds a new set each time, because React sees a change by identity and `chosenIds` belongs to
  // the caller. Starting from 'gone' and 'Fun', a press on Fun leaves 'gone' and one on Food adds
  // it. An id without a row can't be toggled, which is how ids of vanished categories stay in.
  const toggle = (id: string) =>
    setTicked(new Set(ticked.has(id) ? [...ticked].filter((other) => other !== id) : [...ticked, id]));
  // Each kind is put in tree order by itself. A category of another type would get no row, and its
  // tick would remain untouched.
  const groups = [
    { type: 'hazine', title: t('هزینه', 'Expense', 'المصروفات') },
    { type: 'daramad', title: t('درآمد', 'Income', 'الدخل') },
  ].map((group) => ({ ...group, rows: categoryTreeOrder(categories.filter(({ type }) => type === group.type)) }));
  // The text for an empty list appears only when there is no category of either kind. If just one
  // kind is missing, its heading is left out.
  return (
    <AppSheetFrame
      footer={<SaveCancelBar onCancel={() => close()} onSave={() => close(ticked)} />}
      title={t('انتخاب دسته‌ها', 'Pick categories', 'اختيار الفئات')}
    >
      {categories.length === 0 && (
        <p className="py-16 text-body text-text-muted">
          {t('هنوز دسته‌ای نساخته‌ای.', 'You haven’t created any categories yet.', 'لم تُنشئ أي فئة بعد.')}
        </p>
      )}
      {groups
        .filter(({ rows }) => rows.length > 0)
        .map(({ type, title, rows }) => (
          <Fragment key={type}>
            <div className="pt-8 pb-4">
              <GroupHeading>{title}</GroupHeading>
            </div>
            {rows.map((category) => (
              <Row
                category={category}
                key={category.id}
                onToggled={() => toggle(category.id)}
                ticked={ticked.has(category.id)}
              />
            ))}
          </Fragment>
        ))}
    </AppSheetFrame>
  );
}

interface RowProps {
  category: TransactionCategory;
  ticked: boolean;
  onToggled: () => void;
}

/**
 * The parent holds the state and the row only reports a press. Ticking a parent category does not
 * tick its children; the indent shows the relation and nothing more.
 */
const Row = ({ category, ticked, onToggled }: RowProps) => (
  <Checkbox
    className={`flex items-center gap-10 rounded-12 py-8 ${category.parentId ? 'ps-28' : ''}`}
    isSelected={ticked}
    onChange={onToggled}
  >
    <CategoryIconBadge category={category} size={32} />
    <span className="whole-words text-body">{category.name}</span>
    <SelectionCheckMark selected={ticked} />
  </Checkbox>
);
