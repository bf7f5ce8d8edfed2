// One tool of the console as a line: its icon, its name, and what waits there.
import { Button } from 'react-aria-components/Button';
import { localizedDigits } from '#core/model/format.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { inkOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import type { PlacedTool } from '../logic/arrange.ts';
import type { Attention } from '../store/attention.ts';

/**
 * The tool and its group come from PlacedTool, since the row takes its colour from the group.
 */
export interface ToolRowProps extends PlacedTool {
  onOpen: (route: string, filter?: string) => void;
  attention: Attention | undefined;
  /** What was searched for is marked in the name, and the group is named, too. */
  query?: string;
}

/**
 * The first button lies under the whole line and takes the taps; what is drawn above it lets them
 * through. A mark with a filter is a button of its own beside it, because buttons must not be
 * nested. As the big button has no content, its label carries the name for screen readers.
 */
export function ToolRow({ tool, group, onOpen, attention, query = '' }: ToolRowProps) {
  const t = useTexts();
  const { route, icon, title } = tool;
  return (
    <li className="capped-growth group relative flex items-center gap-10 border-t border-divider px-12 py-9 first:border-t-0">
      <Button
        aria-label={t(...title)}
        className="absolute inset-0 transition-[background] data-hovered:bg-current/8 data-pressed:bg-current/8"
        onPress={() => onOpen(route)}
        style={{ color: group.color }}
      />
      <span className="pointer-events-none relative flex whole-words items-center gap-10">
        <IconTile color={group.color} icon={icon} size={36} />
        <span className="flex grow flex-wrap items-baseline justify-between gap-x-10">
          <MarkedName color={group.color} name={t(...title)} query={query} />
          {query && <span className="text-caption text-text-muted">{t(...group.title)}</span>}
        </span>
      </span>
      {attention && <AttentionMark {...attention} onPress={(filter) => onOpen(route, filter)} title={t(...title)} />}
      <Icon
        className="pointer-events-none relative text-icon-muted @max-[16rem]:hidden transition-[translate] group-hover:translate-x-4 motion-reduce:transform-none rtl:group-hover:-translate-x-4"
        name="chevron_right"
        size={20}
      />
    </li>
  );
}

/** Only where the simplified name has the same length do its letters stand at the same places. */
function MarkedName({ name, query, color }: { name: string; query: string; color: string }) {
  // The query arrives simplified already, so it has to be looked for in the simplified name, while
  // the original is what gets shown.
  const simple = normalizePersianText(name);
  // An empty query has to be ruled out, as indexOf('') gives 0 and would mark an empty piece. A
  // tool whose title does not contain the query keeps its plain name, too.
  const start = query && simple.length === name.length ? simple.indexOf(query) : -1;
  // Means something only when there is a hit. A query of 3 letters found at 2 gives 5, and the
  // name is cut into 0 to 2, 2 to 5 and the rest.
  const end = start + query.length;
  return (
    <span className="text-body font-semibold">
      {start < 0 ? (
        name
      ) : (
        <>
          {name.slice(0, start)}
          <b className="font-black" style={{ color: inkOf(color) }}>
            {name.slice(start, end)}
          </b>
          {name.slice(end)}
        </>
      )}
    </span>
  );
}

/**
 * Here onPress gets a filter in every case, as it is called only by the button that exists when
 * there is one.
 */
interface AttentionMarkProps extends Attention {
  title: string;
  onPress: (filter: string) => void;
}

/**
 * The tone gives the colour, the count decides between a number and a dot, and the filter decides
 * whether it can be tapped. 3 failed entries in the queue give a button with "3"; 5 pending ones
 * without a failed one give a "5" that cannot be tapped by itself; Android versions of which none
 * is active give a dot.
 */
function AttentionMark({ count, tone, filter, title, onPress }: AttentionMarkProps) {
  const t = useTexts();
  const language = useLanguage();
  const color = readableColorOf(tone);
  // Names the tool, because a screen reader meets the mark apart from the button of the row.
  const label = t(`${title}: نیاز به بررسی`, `${title}: needs attention`, `${title}: يحتاج إلى مراجعة`);
  // A dot has no text that could be read out, so it takes the label as an image does.
  const mark =
    count > 0 ? (
      <span
        className="rounded-full px-8 py-2 text-[0.6875rem] leading-normal font-bold"
        style={{ background: tintOf(color, 14), color }}
      >
        {localizedDigits(String(count), language)}
      </span>
    ) : (
      <span aria-label={label} className="size-8 rounded-full" role="img" style={{ background: color }} />
    );
  // The tap goes through to the button of the row, which opens the tool unfiltered.
  if (!filter) return <span className="pointer-events-none relative flex">{mark}</span>;
  // The negative margin takes back the padding of the row, so the tap area is 44 high without the
  // row growing by all of that.
  return (
    <Button
      aria-label={`${localizedDigits(String(count), language)} ${label}`}
      className="relative -my-9 grid min-h-44 min-w-44 place-items-center rounded-12"
      onPress={() => onPress(filter)}
    >
      {mark}
    </Button>
  );
}
