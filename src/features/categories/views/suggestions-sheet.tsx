// What would tidy the categories: asks the server, and lets the person go through what it found.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import type { Texts } from '#core/model/language.ts';
import { ApiException } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { type CategorySuggestion, isSameMatter } from '../logic/suggestion.ts';
import { categoriesByIdProvider } from '../store/lists.ts';
import { fetchCategorySuggestions } from '../store/suggestions.ts';
import { CategoryIconBadge } from './category-badge.tsx';
import { showSuggestion } from './suggestion-sheet.tsx';

/**
 * Fetches suggestions for tidying the categories and chooses how to present them by their number.
 * None gives a toast saying that all is tidy, a single one opens directly, and several open a
 * list. From the list each suggestion opens in its own sheet on top and is removed once applied.
 * When the last one is gone, the list closes and the same toast appears.
 */
export async function suggestCategoryCleanup() {
  tick();
  const result = await fetchCategorySuggestions();
  if (!result.ok) {
    // A failed request comes back as a result and doesn't throw, so the error is wrapped here for
    // the toast.
    showErrorToast(new ApiException(result.error));
    return;
  }
  const suggestions = result.value;
  // The sheets are not awaited: the function completes once one is being opened, not when the
  // person is done with it.
  if (suggestions.length === 0) showTidyToast();
  else if (suggestions.length === 1) void showSuggestion(suggestions[0]!);
  else void showAppSheet(() => <SuggestionsSheet suggestions={suggestions} />);
}

const showTidyToast = () =>
  showToast({
    kind: 'success',
    icon: 'check_circle_outline',
    title: tr('دسته‌هات مرتبه 👌', 'Your categories look tidy 👌', 'فئاتك مرتبة 👌'),
  });

/**
 * Keeps its own shrinking copy of the suggestions; the server is not asked again after one has
 * been applied.
 */
function SuggestionsSheet({ suggestions }: { suggestions: readonly CategorySuggestion[] }) {
  const t = useTexts();
  const close = useCloseSheet();
  const [remaining, setRemaining] = useState(suggestions);
  // The suggestion whose sheet is open at the moment. While it is set, all rows are disabled and
  // its own row shows a spinner.
  const [opened, setOpened] = useState<CategorySuggestion>();
  // Waits for the suggestion's sheet to close. The rows are disabled meanwhile, so `remaining`
  // can't be changed by a second call and is still current afterwards.
  const open = async (suggestion: CategorySuggestion) => {
    setOpened(suggestion);
    const isApplied = await showSuggestion(suggestion);
    // Cleared whether or not the suggestion was applied, otherwise the rows would stay disabled
    // after a refusal.
    setOpened(undefined);
    // A declined suggestion stays in the list and can be opened again.
    if (!isApplied) return;
    // Compares by matter rather than by object, so other entries that `isSameMatter` equates with
    // the applied one disappear along with it.
    const left = remaining.filter((other) => !isSameMatter(other, suggestion));
    setRemaining(left);
    // Uses `left` because `remaining` still holds the old list in this call; the new state is seen
    // only at the next render.
    if (left.length > 0) return;
    close();
    showTidyToast();
  };
  return (
    <AppSheetFrame title={t('چند پیشنهاد دارم', 'A few suggestions', 'بعض الاقتراحات')}>
      <ul className="flex flex-col gap-8">
        {remaining.map((suggestion) => (
          <li key={`${suggestion.keyword}|${suggestion.categoryId}|${suggestion.targetCategoryId}`}>
            <SuggestionRow
              busy={suggestion === opened}
              enabled={!opened}
              onPress={() => void open(suggestion)}
              suggestion={suggestion}
            />
          </li>
        ))}
      </ul>
    </AppSheetFrame>
  );
}

interface SuggestionRowProps {
  suggestion: CategorySuggestion;
  busy: boolean;
  enabled: boolean;
  onPress: () => void;
}

/**
 * A busy row is disabled like the others but isn't faded, so the one being worked on stands out.
 */
function SuggestionRow({ suggestion, busy, enabled, onPress }: SuggestionRowProps) {
  const t = useTexts();
  // Prefers the category's present name, so a renamed category appears under its new name. The
  // name in the suggestion serves when the category isn't found.
  const category = useAtomValue(categoriesByIdProvider).get(suggestion.categoryId);
  // Counts all ids in the suggestion, without checking which of them are in the transaction list.
  const count = suggestion.transactionIds.length;
  const { title, detail } = wordsOf(t, suggestion, category?.name ?? suggestion.categoryName, count);
  return (
    <Button
      className={`flex w-full items-center gap-12 rounded-16 border border-border bg-surface p-12 text-start shadow-raised ${enabled || busy ? '' : 'opacity-55'}`}
      isDisabled={!enabled}
      onPress={onPress}
    >
      <CategoryIconBadge category={category} size={36} />
      <span className="whole-words">
        <span className="block text-body font-bold">{title}</span>
        <span className="block text-caption text-text-muted">{detail}</span>
      </span>
      {busy ? <BusySpinner size={18} /> : <Icon className="text-icon-muted" name="chevron_right" size={20} />}
    </Button>
  );
}

/**
 * Returns the two lines of a row. For a move of 4 transactions the title carries the count and
 * both categories, and the detail the keyword; for a subcategory the title carries the keyword and
 * the parent, and the detail the count.
 */
function wordsOf(t: Texts, suggestion: CategorySuggestion, category: string, count: number) {
  const { kind, keyword, targetCategoryName: target } = suggestion;
  if (kind === 'move') {
    return {
      title: t(
        `انتقال ${count} تراکنش از «${category}» به «${target}»`,
        `Move ${count} transactions from “${category}” to “${target}”`,
        `نقل ${count} معاملة من «${category}» إلى «${target}»`,
      ),
      detail: t(`واژه‌ی «${keyword}»`, `Keyword “${keyword}”`, `الكلمة «${keyword}»`),
    };
  }
  // Every kind other than a move is worded as a new subcategory, matching how the suggestion's own
  // sheet treats it.
  return {
    title: t(
      `زیردسته‌ی «${keyword}» زیرِ «${category}»`,
      `Subcategory “${keyword}” under “${category}”`,
      `فئة فرعية «${keyword}» تحت «${category}»`,
    ),
    detail: t(`${count} تراکنش`, `${count} transactions`, `${count} معاملة`),
  };
}
