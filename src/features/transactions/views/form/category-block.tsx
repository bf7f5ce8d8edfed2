// The category of an expense or an income, with what the past suggests for it.
import { useAtomValue } from 'jotai';
import { useRef } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { type CategorySuggestion, candidatesOf } from '#core/model/filing/suggest-category.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { tabStopsIn } from '#core/ui/fields/tab-stops.ts';
import { TourTarget, tellTour } from '#core/ui/pages/tour-target.tsx';
import { CategoryField, categoriesByIdProvider, openCategoryForm } from '#features/categories/index.ts';
import { hasSuggestedCategory, type TransactionForm } from '../../logic/form.ts';
import { titleCompletionsFor } from '../../logic/suggest/title-completions.ts';
import { suggestEngineProvider } from '../../store/suggest-engine.ts';

/**
 * Draws the category field with hints below it that depend on how sure the suggestion is. Medium
 * confidence offers the candidates as buttons; none, when the title gave tokens, offers to create
 * a category. Each way of choosing ends in onPick, and the owner's updated form then decides which
 * hints remain. A category that was suggested and not picked by hand is marked as such.
 */
export interface CategoryBlockProps {
  form: TransactionForm;
  suggestion: CategorySuggestion;
  /** Offers what may fit as long as nothing was chosen. */
  offersAlternatives: boolean;
  onPick: (categoryId: string) => void;
}

export function CategoryBlock({ form, suggestion, offersAlternatives, onPick }: CategoryBlockProps) {
  // Both offers hang on this. A title of nothing but spaces counts as empty, and a choice already
  // made closes them.
  const isOpen = offersAlternatives && !form.categoryChosen && form.title.trim() !== '';
  const block = useRef<HTMLDivElement>(null);
  // What was offered goes with the choice: whoever is at the keyboard goes on from the field that has it now.
  const take = (categoryId: string) => {
    onPick(categoryId);
    // The pressed button disappears with the offer, and the focus would be lost with it. The field
    // is drawn before the hints, so its tab stop is the first in the block. If there is none, the
    // focus is left alone.
    tabStopsIn(block.current)[0]?.focus();
  };
  return (
    <div ref={block}>
      <TourTarget stepKey="transaction.form.category">
        <CategoryField
          onChanged={(categoryId) => {
            // Only a choice in the field itself moves the tour on; the hints go through take,
            // which doesn't tell it.
            onPick(categoryId);
            tellTour('transaction.form.categorySelected');
          }}
          createTourKey="transaction.form.categoryCreate"
          searchTourKey="transaction.form.categorySearch"
          suggestedIds={suggestion.rankedCategoryIds}
          type={form.type}
          value={form.categoryId}
        />
      </TourTarget>
      {/* The hints come and go while the title is typed; what stands below them stays. */}
      <div aria-live="polite" className={offersAlternatives ? 'min-h-38' : ''}>
        {hasSuggestedCategory(form) && <VarnuPickMarker categoryId={form.categoryId} />}
        {isOpen && suggestion.confidence === 'medium' && (
          <CategoryAlternativesRow categoryIds={candidatesOf(suggestion)} onPick={take} />
        )}
        {isOpen && suggestion.confidence === 'none' && suggestion.tokens.length > 0 && (
          <NewCategoryOffer onCreated={take} title={form.title} type={form.type} />
        )}
      </div>
    </div>
  );
}

/**
 * When the category is not in the map, the hidden name stays empty and the rest of the marker
 * still shows.
 */
function VarnuPickMarker({ categoryId }: { categoryId: string | null }) {
  const t = useTexts();
  const category = useAtomValue(categoriesByIdProvider).get(categoryId ?? '');
  return (
    <p className="flex flex-wrap items-center gap-6 ps-4 pt-6 text-caption text-text-secondary" id="tx-suggest-marker">
      {/* Others see it in the field above. */}
      <span className="sr-only">{category?.name}</span>
      <StatusChip label={t('✦ پیشنهاد وارنو', '✦ Varnu’s pick', '✦ اقتراح وارنو')} variant="primary" />
      {t('اگه درست نیست، عوضش کن', 'Not right? Change it', 'إن لم يكن صحيحًا، غيّره')}
    </p>
  );
}

/**
 * In characters as the string spreads them, so an emoji of one code point counts once and not as
 * two. A name of exactly 20 is still kept whole.
 */
const longestName = 20;

/** A long title gives its first word. */
function shortTitle(title: string): string {
  // Trimmed before splitting, or a leading space would make the first piece empty.
  const name = title.trim();
  // "Birthday present for mother" has 27 characters and becomes "Birthday"; "Coffee" stays. A
  // single word longer than the limit is kept whole, as there is nothing to split.
  return [...name].length > longestName ? name.split(/\s+/)[0]! : name;
}

interface NewCategoryOfferProps {
  title: string;
  type: string;
  onCreated: (categoryId: string) => void;
}

function NewCategoryOffer({ title, type, onCreated }: NewCategoryOfferProps) {
  const t = useTexts();
  // Whoever may not create categories gets no offer at all, rather than a button that leads
  // nowhere.
  const mayCreate = useAtomValue(permissionSetProvider).allows('transaction_category_create');
  const engine = useAtomValue(suggestEngineProvider);
  // Half of a title that was used before needs no category of its own.
  const isHalfTyped = titleCompletionsFor(engine, title, type, () => 0).length > 0;
  // Stands below the hooks, because React needs the same hooks to run on every render.
  if (!mayCreate || isHalfTyped) return null;
  const name = shortTitle(title);
  // The form opens with the shortened title and the type filled in. Leaving it without a category
  // changes nothing; a created one is chosen at once, just like a pressed alternative.
  const create = async () => {
    const category = await openCategoryForm({ name, type });
    if (category) onCreated(category.id);
  };
  return (
    <div className="pt-6">
      <AppButton
        icon="add"
        id="tx-new-category-offer"
        label={t(`دسته‌ی تازه‌ی «${name}» بسازم؟`, `Create a new “${name}” category?`, `هل أنشئ فئة جديدة «${name}»؟`)}
        onPress={() => void create()}
        size="xs"
        variant="link"
      />
    </div>
  );
}

interface CategoryAlternativesRowProps {
  categoryIds: readonly string[];
  onPick: (categoryId: string) => void;
}

function CategoryAlternativesRow({ categoryIds, onPick }: CategoryAlternativesRowProps) {
  const t = useTexts();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  // Keeps the order of the ids, and drops those without a category in the map.
  const categories = categoryIds.map((id) => categoriesById.get(id)).filter((category) => category !== undefined);
  // Otherwise the question would stand above an empty row.
  if (categories.length === 0) return null;
  return (
    <div className="flex flex-col gap-6 pt-8">
      <p className="text-caption text-text-secondary">
        {t('شاید یکی از این‌ها؟', 'Maybe one of these?', 'ربما واحدة من هذه؟')}
      </p>
      <div className="flex flex-wrap gap-6">
        {categories.map(({ id, name }) => (
          <AppButton
            icon="auto_awesome"
            id={`tx-suggest-chip-${id}`}
            key={id}
            label={name}
            onPress={() => onPick(id)}
            size="xs"
            variant="outline"
          />
        ))}
      </div>
    </div>
  );
}
