// Closes the list of cards: the way to further ones, and to the whole arrangement.
import { Button } from 'react-aria-components/Button';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { tick } from '#core/ui/theme/motion.ts';

/**
 * Stands outside the component because it needs nothing from it. The navigation is not awaited, so
 * the press handler ends at once.
 */
export function openHomeEditor() {
  tick();
  void pushRoute('/app/home/customize');
}

export function AddCardTile() {
  const t = useTexts();
  // The tick comes before the import, so the finger feels an answer even while the sheet's code is
  // still loading.
  const add = async () => {
    tick();
    await (await import('./add-card.tsx')).addCard();
  };
  const title = t('افزودن ویجت', 'Add widget', 'إضافة ودجت');
  // The first button is empty and lies over the whole tile, which is why it needs a spoken name
  // and why a press on the text adds a card. The second is positioned too and comes later, so it
  // lies above the first and takes its own presses; without "relative" the covering button would
  // get them.
  return (
    <TourTarget stepKey="home.layout">
      <div className="capped-growth relative flex flex-wrap items-center gap-12 rounded-16 border-[1.5px] border-dashed border-primary/60 bg-primary/5 p-12">
        <Button aria-label={title} className="absolute inset-0 rounded-16" onPress={() => void add()} />
        <IconTile icon="add" />
        <span className="whole-words basis-[8rem]">
          <span className="block text-body-large font-bold">{title}</span>
          <span className="block text-caption text-text-muted">
            {t('خانه را آن‌طور که می‌خواهی بچین', 'Build your home page your way', 'رتّب صفحتك الرئيسية كما تحب')}
          </span>
        </span>
        <Button
          className="relative min-h-36 shrink-0 rounded-full bg-primary/12 px-12 text-label font-bold text-primary"
          onPress={openHomeEditor}
        >
          {t('چیدمان کامل', 'Full layout', 'التخطيط الكامل')}
        </Button>
      </div>
    </TourTarget>
  );
}
