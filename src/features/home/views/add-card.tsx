// Choosing another card for home.
import { Button } from 'react-aria-components/Button';
import { newId } from '#core/model/ids.ts';
import type { HomeCard, PlacedCard } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { whenRead } from '#core/storage/index.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { reducesMotion, tick } from '#core/ui/theme/motion.ts';
import { addableKinds, usualCard, withCard } from '../logic/arrangement.ts';
import { usualLayout } from '../logic/layout.ts';
import { changeHome, emptyCardsProvider, saveCardSettings, situationProvider } from '../store/cards.ts';
import { allKindsProvider } from '../store/kinds.ts';
import { homeLayout } from '../store/layout.ts';
import { CardIcon } from './card-icon.tsx';
import { sizeLooks } from './size-look.ts';

/**
 * Ends in one of three ways: nothing changes, a hidden card is shown again, or a new card is
 * placed. The kinds are awaited first because the situation and what can be added are read from
 * the store only once, right after.
 */
export async function addCard() {
  await whenRead(allKindsProvider);
  const store = appStore();
  const situation = store.get(situationProvider);
  // Without a stored layout the usual one decides what can still be added.
  const addable = addableKinds(store.get(homeLayout.provider).value ?? usualLayout, situation);
  // Who misses a card that is hidden looks for it here.
  const hidden = store.get(emptyCardsProvider);
  // Filtering the situation's kinds, instead of joining two lists, keeps their order and lists a
  // kind once even if it is both addable and hidden. The first test compares objects, the second
  // compares keys.
  const kinds = situation.kinds.filter((kind) => addable.includes(kind) || hidden.some(({ key }) => key === kind.key));
  const kind = await showAppSheet<HomeCard>((close) => <AddCardSheet kinds={kinds} onChosen={close} />);
  if (!kind) return;
  // A hidden card is still placed, so it is shown again with its old settings instead of getting a
  // twin. With two hidden cards of one kind, the first found comes back. The page scrolls only if
  // saving succeeded.
  const back = hidden.find(({ key }) => key === kind.key);
  if (back) {
    if (await saveCardSettings(back.id, { ...back.config, hideWhenEmpty: false })) bringIntoSight(back.id);
    return;
  }
  // The id comes after the spread so that it wins over one the usual card may bring along.
  // Settings are asked for before anything is placed, so giving up there leaves home as it was.
  const card = { ...usualCard(kind), id: newId() };
  const config = await firstSettings(kind, card);
  if (config) await changeHome((layout) => withCard(layout, { ...card, config }));
}

/** In ms; until then the sheet holds the page where it is. */
const sheetLeaves = 300;

/** It comes back to its old place, which may be far from where it was chosen. */
function bringIntoSight(id: string) {
  // The element is looked up when the time is over, not before, so that the card can be drawn by
  // then. If it is not there, nothing scrolls.
  setTimeout(() => {
    const card = document.querySelector(`[data-card="${CSS.escape(id)}"]`);
    card?.scrollIntoView({ block: 'center', behavior: reducesMotion() ? 'instant' : 'smooth' });
  }, sheetLeaves);
}

/** Nothing when the person thought better of it. */
async function firstSettings({ askSettings, sizesWithSettings, hidesWhenEmpty }: HomeCard, card: PlacedCard) {
  // A kind that names no sizes with settings asks at every size. If it names some and the card's
  // size is not among them, nothing is asked and the card's own settings are taken.
  const hasSettings = askSettings && (sizesWithSettings?.includes(card.size) ?? true);
  const config = hasSettings ? await askSettings(card) : card.config;
  // Whoever has just chosen a card wants to see it, also with nothing in it.
  return config && hidesWhenEmpty ? { ...config, hideWhenEmpty: false } : config;
}

/**
 * Choosing a kind closes the sheet with it, since onChosen is the sheet's own close function;
 * addCard then goes on with that kind. With no kinds left, a sentence stands in place of the list.
 */
function AddCardSheet({ kinds, onChosen }: { kinds: readonly HomeCard[]; onChosen: (kind: HomeCard) => void }) {
  const t = useTexts();
  return (
    <AppSheetFrame title={t('افزودن ویجت', 'Add widget', 'إضافة ودجت')}>
      {kinds.length === 0 && (
        <p className="py-24 text-center text-body text-text-muted">
          {t(
            'همه‌ی ویجت‌های در دسترس روی خانه هستند.',
            'All available widgets are already on home.',
            'جميع الودجات المتاحة موجودة على الرئيسية.',
          )}
        </p>
      )}
      <ul className="flex flex-col gap-6">
        {kinds.map((kind) => (
          <li key={kind.key}>
            <Button
              className="flex w-full items-center gap-10 rounded-16 border border-border bg-surface px-10 py-8 text-start data-pressed:bg-surface-muted"
              onPress={() => {
                tick();
                onChosen(kind);
              }}
            >
              <CardIcon look="size-38" name={kind.icon} />
              <span className="whole-words">
                <span className="line-clamp-2 text-body-large font-bold">{t(...kind.title)}</span>
                <span className="block text-caption text-text-muted">
                  {kind.sizes.map((size) => t(...sizeLooks[size].label)).join(' · ')}
                </span>
              </span>
              <Icon className="text-primary" name="add_circle_outline" size={22} />
            </Button>
          </li>
        ))}
      </ul>
    </AppSheetFrame>
  );
}
