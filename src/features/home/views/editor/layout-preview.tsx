// A small phone that shows which cards a layout puts on home, drawn from the cards themselves. It glides once from the top
// to the bottom.
import { useAtomValue } from 'jotai';
import type { HomeLayoutPreset } from '#core/model/enums.ts';
import type { PlacedCard } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { glide, reducesMotion } from '#core/ui/theme/motion.ts';
import { readyMadeLayout } from '../../logic/ready-made.ts';
import { situationProvider } from '../../store/cards.ts';
import { kindsProvider } from '../../store/kinds.ts';

const travelTime = 2200;

/**
 * React calls this as the ref of the scrolling section, with the element once it is on the page.
 * The function stands outside the component, so it stays the same between renders and a new render
 * does not start the glide again. The way is the height that does not fit: content of 700 in a
 * window of 300 leaves 400, and a part of 0.5 puts scrollTop at 200. When everything fits, or the
 * person wants less motion, nothing moves.
 */
function glideDown(screen: HTMLElement | null) {
  const way = screen ? screen.scrollHeight - screen.clientHeight : 0;
  if (!screen || way <= 0 || reducesMotion()) return;
  const stop = glide(travelTime, (part) => {
    screen.scrollTop = way * part;
  });
  // Whoever wants to look around by hand may.
  screen.addEventListener('pointerdown', stop, { once: true });
  // React runs the returned function when the section leaves the page. Without it a glide under
  // way would go on writing to an element that is gone.
  return stop;
}

/**
 * The cards are worked out anew from the preset and the situation at each render, and nothing is
 * stored: looking at a layout does not change home.
 */
export function LayoutPreview({ preset }: { preset: HomeLayoutPreset }) {
  const t = useTexts();
  const { cards } = readyMadeLayout(preset, useAtomValue(situationProvider));
  return (
    <div className="mx-auto h-300 w-190 rounded-20 border-[1.5px] border-border bg-surface p-6 shadow-raised">
      <section
        aria-label={t('پیش‌نمایش', 'Preview', 'معاينة')}
        className="no-scrollbar flex h-full flex-col gap-6 overflow-y-auto rounded-16 bg-background p-8 mask-[linear-gradient(black_82%,transparent)]"
        data-touchable=""
        ref={glideDown}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
        tabIndex={0}
      >
        {cards.map((card) => (
          <CardOutline card={card} key={card.id} />
        ))}
      </section>
    </div>
  );
}

/**
 * The class names stand here in full because Tailwind finds classes by reading the source text; a
 * name put together from a number would get no style.
 */
const heights = { small: 'h-36', medium: 'h-50', large: 'h-90' } as const;

function CardOutline({ card }: { card: PlacedCard }) {
  const t = useTexts();
  // The lookup takes for granted that a kind exists for each key a ready-made layout names. With
  // an unknown key, reading the icon would throw.
  const kind = useAtomValue(kindsProvider).get(card.key)!;
  return (
    <div
      className={`flex shrink-0 flex-col gap-6 rounded-8 border border-border bg-surface p-8 ${heights[card.size]} ${card.size === 'small' ? 'w-1/2' : ''}`}
    >
      <span className="flex items-center gap-4 text-[0.5625rem] font-bold">
        <Icon className="text-primary" name={kind.icon} size={11} />
        <span className="truncate">{t(...kind.title)}</span>
      </span>
      <span className="h-6 w-3/4 rounded-full bg-surface-muted" />
      {card.size === 'large' && (
        <>
          <span className="h-6 w-full rounded-full bg-surface-muted" />
          <span className="h-6 w-1/2 rounded-full bg-surface-muted" />
        </>
      )}
    </div>
  );
}
