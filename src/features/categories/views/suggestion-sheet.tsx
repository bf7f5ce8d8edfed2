// One suggestion with everything that may be changed about it before it is carried out.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import { words } from '#core/model/words.ts';
import { Slot } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { lastPlaceAmong, newCategory } from '../logic/category-form.ts';
import { childCategoriesOf, topLevelCategoriesOfType } from '../logic/category-tree.ts';
import { type CategorySuggestion, isNameTaken, readSuggestion } from '../logic/suggestion.ts';
import { categoriesByIdProvider, categoriesProvider } from '../store/lists.ts';
import { refileTransactions, type Subcategory } from '../store/refiling.ts';
import { hasTransactions } from '../store/suggestions.ts';
import { CategoryIconBadge } from './category-badge.tsx';
import { CategoryField } from './category-field.tsx';

/** Opens what came along with a notification. */
export async function openSuggestion(payload: unknown) {
  // The payload comes in as unknown; if no suggestion can be read from it, nothing opens.
  const suggestion = readSuggestion(payload);
  // Checked before the sheet opens, because a suggestion whose transactions aren't there would
  // leave nothing to choose from.
  if (suggestion && (await hasTransactions(suggestion))) await showSuggestion(suggestion);
}

/** Completes with true when the suggestion was carried out. */
export const showSuggestion = async (suggestion: CategorySuggestion): Promise<boolean> =>
  (await showAppSheet<boolean>(() => <SuggestionSheet suggestion={suggestion} />)) === true;

/**
 * Serves both kinds of suggestion. A move sends the chosen transactions to an existing category,
 * with the target open to change; the other kind creates a subcategory for them, with name and
 * parent open to change. The shared part is the list of transactions, in which single ones can be
 * taken out. It closes with true after carrying the suggestion out and with false when declined.
 */
function SuggestionSheet({ suggestion }: { suggestion: CategorySuggestion }) {
  const t = useTexts();
  const close = useCloseSheet();
  const categories = useAtomValue(categoriesProvider);
  const categoriesById = useAtomValue(categoriesByIdProvider);
  // There may be no list yet; the sheet then shows no transactions and fills up once the list is
  // there.
  const all = useAtomValue(collections.transaction.listProvider) ?? [];
  const { kind, keyword, transactionIds } = suggestion;
  // Ids in the suggestion that match no transaction in the list drop out here, so the counts in
  // the texts may be lower than the number of ids.
  const transactions = all.filter(({ id }) => transactionIds.includes(id));

  // Everything suggested starts out chosen. The set holds ids rather than records, so the choice
  // doesn't depend on the transactions having been read already.
  const [chosenIds, setChosenIds] = useState<ReadonlySet<string>>(() => new Set(transactionIds));
  // The keyword is only the first proposal for the name. The text of the sheet goes on naming the
  // keyword after the field has been edited.
  const [name, setName] = useState(keyword);
  const [targetId, setTargetId] = useState(suggestion.targetCategoryId);
  // Can be undefined if the category is not in the map; the uses below fall back for that case.
  const source = categoriesById.get(suggestion.categoryId);
  // There is no third level: what is found in a subcategory gets a neighbour of it.
  const [parentId, setParentId] = useState(source?.parentId ?? suggestion.categoryId);
  const [applying, setApplying] = useState(false);

  const isMove = kind === 'move';
  // Follows the parent field, so the icon, colour, type and name taken from it change with the
  // selection.
  const parent = categoriesById.get(parentId);
  // A move speaks of the category the transactions come from, a new subcategory of the parent it
  // will be placed under. If that category isn't found, the name that came with the suggestion is
  // used.
  const sourceName = (isMove ? source : parent)?.name ?? suggestion.categoryName;
  const targetName = categoriesById.get(targetId)?.name ?? '';
  // What is counted, shown and moved is the overlap of the list and the choice. With five
  // suggested ids, of which four are in the list and one of those is unticked, three remain.
  const chosen = transactions.filter(({ id }) => chosenIds.has(id));
  const count = chosen.length;
  // Only for the button's label, so that it never shows an empty name. Clearing the field shows
  // the keyword there, but the name still counts as missing and the keyword is not saved in its
  // place.
  const title = name.trim() || keyword;
  // The empty name is checked first, so a name of nothing but spaces is reported as required. The
  // second check depends on the parent: a name taken under one parent can become valid by choosing
  // another. For a move the result is ignored.
  const nameError = !name.trim()
    ? t('نام دسته الزامی است', 'Category name is required', 'اسم الفئة مطلوب')
    : isNameTaken(categories, parentId, name)
      ? t(
          'زیرِ همین دسته یک دسته با همین نام هست',
          'A category with this name already exists under this parent',
          'توجد فئة بهذا الاسم تحت هذه الفئة',
        )
      : null;

  // Adds the id if it is absent and removes it if present. It builds a new Set each time, because
  // React would not notice a change inside the old one.
  const toggle = (id: string) => {
    tick();
    setChosenIds(
      chosenIds.has(id) ? new Set([...chosenIds].filter((other) => other !== id)) : new Set([...chosenIds, id]),
    );
  };
  // The order of the spreads matters: the parent's icon, colour, type and need flag replace the
  // defaults of `newCategory`, and the fields after them replace both. The place is worked out
  // among the children the parent has now. Each call makes a new id, so it is called only when the
  // suggestion is applied.
  const subcategory = (): Subcategory => ({
    ...newCategory(newId()),
    ...(parent && { icon: parent.icon, iconColor: parent.iconColor, type: parent.type, isNeed: parent.isNeed }),
    name: name.trim(),
    parentId,
    sortOrder: lastPlaceAmong(childCategoriesOf(categories, parentId)),
  });
  // Carries the suggestion out and closes the sheet only if that worked. On failure the name, the
  // target and the ticked transactions stay as they were.
  const apply = async () => {
    setApplying(true);
    try {
      // The second argument decides what happens: an id refers to an existing category, while an
      // object describes the subcategory to be created. The result is a function that undoes the
      // change.
      const undo = await refileTransactions(new Set(chosen.map(({ id }) => id)), isMove ? targetId : subcategory());
      showUndoMessage({
        text: t('اعمال شد', 'Applied', 'تم التطبيق'),
        icon: 'check_circle_outline',
        tone: 'success',
        // Undo is pressed outside the sheet, so its failure is reported in a toast.
        onAction: () => undo().catch(showErrorToast),
      });
      // True tells the caller that the suggestion was applied; the list of suggestions uses it to
      // remove the entry.
      close(true);
    } catch {
      // Needed only here, since after success the sheet is closed.
      setApplying(false);
      showToast({
        kind: 'danger',
        title: t('پیشنهاد اعمال نشد', 'Could not apply the suggestion', 'تعذّر تطبيق الاقتراح'),
      });
    }
  };

  return (
    <AppSheetFrame
      busy={applying}
      footer={
        <SaveCancelBar
          cancelEnabled={!applying}
          cancelLabel={t(...words.noThanks)}
          onCancel={() => close(false)}
          onSave={() => void apply()}
          missing={[
            chosen.length === 0 && t('دست‌کم یک تراکنش', 'At least one transaction', 'معاملة واحدة على الأقل'),
            isMove && targetId === '' && t('دسته‌ی مقصد', 'Target category', 'الفئة الهدف'),
            !isMove && nameError !== null && t(...words.name),
          ]}
          saveLabel={
            isMove
              ? t(`ببر به «${targetName}»`, `Move to “${targetName}”`, `انقل إلى «${targetName}»`)
              : t(`زیرگروه «${title}» بساز و ببر`, `Create “${title}” and move`, `أنشئ «${title}» وانقل`)
          }
          saving={applying}
        />
      }
      title={
        <span className="flex items-center gap-12">
          <CategoryIconBadge category={source} size={36} />
          {t('پیشنهاد دسته‌بندی', 'Category suggestion', 'اقتراح تصنيف')}
        </span>
      }
    >
      <div className="flex flex-col gap-14">
        <p className="text-body">
          {isMove
            ? t(
                `${count} تراکنش «${keyword}» زیر «${sourceName}» داری؛ انتقال ${count} تراکنش از «${sourceName}» به «${targetName}»؟`,
                `You have ${count} “${keyword}” transactions under “${sourceName}”; move ${count} transactions from “${sourceName}” to “${targetName}”?`,
                `لديك ${count} معاملة «${keyword}» تحت «${sourceName}»؛ ننقل ${count} معاملة من «${sourceName}» إلى «${targetName}»؟`,
              )
            : t(
                `${count} تراکنش «${keyword}» زیر «${sourceName}» داری؛ زیردسته‌ی «${keyword}» زیرِ «${sourceName}» بسازیم و ببریمشون اونجا؟`,
                `You have ${count} “${keyword}” transactions under “${sourceName}”; create the subcategory “${keyword}” under “${sourceName}” and move them there?`,
                `لديك ${count} معاملة «${keyword}» تحت «${sourceName}»؛ ننشئ الفئة الفرعية «${keyword}» تحت «${sourceName}» وننقلها إليها؟`,
              )}
        </p>
        {isMove ? (
          <CategoryField
            label={t('دسته‌ی مقصد', 'Target category', 'الفئة الهدف')}
            onChanged={setTargetId}
            type={source?.type}
            value={targetId}
          />
        ) : (
          <>
            <AppTextField errorText={nameError} label={t(...words.name)} onChanged={setName} value={name} />
            <SelectField
              label={t('دسته‌ی والد', 'Parent category', 'الفئة الرئيسية')}
              onChanged={setParentId}
              options={topLevelCategoriesOfType(categories, source?.type ?? 'hazine').map(({ id, name }) => ({
                value: id,
                label: name,
              }))}
              value={parentId}
            />
          </>
        )}
        <div className="max-h-320 overflow-y-auto rounded-16 border border-border" data-touchable="">
          <IncrementalListView
            itemBuilder={(transaction) => (
              <Slot
                categoriesById={categoriesById}
                key={transaction.id}
                name="transactionRow"
                onPress={() => toggle(transaction.id)}
                selected={chosenIds.has(transaction.id)}
                transaction={transaction}
              />
            )}
            items={transactions}
          />
        </div>
      </div>
    </AppSheetFrame>
  );
}
