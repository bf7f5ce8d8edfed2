// The tools in their groups, as cards that share the width of the page; and those that are used most.
import { useLayoutEffect, useRef, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { StaggeredEntrance } from '#core/ui/motion/staggered-entrance.tsx';
import { inkOf, tintOf } from '#core/ui/theme/palette.ts';
import type { ToolGroup } from '../../common/index.ts';
import { columnsOf, type PlacedTool } from '../logic/arrange.ts';
import type { Attention } from '../store/attention.ts';
import { ToolRow, type ToolRowProps } from './tool-row.tsx';

/**
 * By the route of the tool. A tool without an entry gets undefined, and its row shows no mark.
 */
type Attentions = ReadonlyMap<string, Attention>;

interface ToolGroupsProps extends Pick<ToolRowProps, 'onOpen'> {
  groups: readonly ToolGroup[];
  attentions: Attentions;
}

/** In px, of the width that is there. */
const columnsFor = (width: number) => (width < 660 ? 1 : width < 1020 ? 2 : 3);

/**
 * Spreads the groups over as many columns as its own width allows, not that of the window. Each
 * card enters by its index in the whole list rather than in its column, so the columns share one
 * sequence.
 */
export function ToolGroups({ groups, attentions, onOpen }: ToolGroupsProps) {
  const place = useRef<HTMLDivElement>(null);
  // One column is only the guess for the first render. The layout effect corrects it before the
  // browser paints, so nobody sees the cards jump.
  const [count, setCount] = useState(1);
  useLayoutEffect(() => {
    // The div is there in every render and refs are set before layout effects run, so the place
    // cannot be null here. A width of 659 gives one column, 660 two, and 1020 three.
    const measure = () => setCount(columnsFor(place.current!.clientWidth));
    // Measured at once for the first paint; the observer then reports later changes. Setting the
    // same number of columns again changes nothing, so resizing within one range does not lay the
    // cards out anew.
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(place.current!);
    return () => observer.disconnect();
  }, []);
  return (
    <div className="flex items-start gap-14" ref={place}>
      {columnsOf(groups, count).map((column) => (
        <div className="flex min-w-0 flex-1 flex-col gap-14" key={column[0]?.key}>
          {column.map((group) => (
            <StaggeredEntrance index={groups.indexOf(group)} key={group.key}>
              <GroupCard attentions={attentions} group={group} onOpen={onOpen} />
            </StaggeredEntrance>
          ))}
        </div>
      ))}
    </div>
  );
}

/**
 * Shared by the group cards and the list of found tools. The clipping keeps the tinted header and
 * the highlight of a pressed row inside the round corners.
 */
const card = 'overflow-clip rounded-16 border border-border bg-surface shadow-raised';

/**
 * One group with its tools. The number in the header is that of the tools, not of what waits in
 * them; that stands in the rows.
 */
function GroupCard({ group, attentions, onOpen }: Omit<ToolGroupsProps, 'groups'> & { group: ToolGroup }) {
  const t = useTexts();
  const language = useLanguage();
  const { color, icon, title, tools } = group;
  // The icon and the number take this ink, while the header behind them has only a faint tint of
  // the same colour.
  const ink = inkOf(color);
  return (
    <section className={card}>
      <header className="flex items-center gap-8 px-12 py-10" style={{ background: tintOf(color, 8) }}>
        <Icon color={ink} name={icon} size={18} />
        <h2 className="min-w-0 grow text-title-small font-bold">{t(...title)}</h2>
        <span className="text-label font-bold" style={{ color: ink }}>
          {localizedDigits(String(tools.length), language)}
        </span>
      </header>
      <ul>
        {tools.map((tool) => (
          <ToolRow attention={attentions.get(tool.route)} group={group} key={tool.route} onOpen={onOpen} tool={tool} />
        ))}
      </ul>
    </section>
  );
}

interface FoundToolsProps extends Pick<ToolRowProps, 'onOpen'> {
  found: readonly PlacedTool[];
  attentions: Attentions;
  query: string;
}

/**
 * One flat list across the groups, so each row gets the group that came with its tool. Passing the
 * query on is what makes the row mark the hit and name the group. The route is the key, so a tool
 * may be found only once.
 */
export const FoundTools = ({ found, attentions, onOpen, query }: FoundToolsProps) => (
  <ul className={card}>
    {found.map(({ tool, group }) => (
      <ToolRow
        attention={attentions.get(tool.route)}
        group={group}
        key={tool.route}
        onOpen={onOpen}
        query={query}
        tool={tool}
      />
    ))}
  </ul>
);

interface FrequentToolsProps extends Pick<ToolRowProps, 'onOpen'> {
  tools: readonly PlacedTool[];
}

/**
 * Shortcuts to tools that also stand in the groups below. They carry no marks and open their tool
 * without a filter.
 */
export function FrequentTools({ tools, onOpen }: FrequentToolsProps) {
  const t = useTexts();
  // Without tools the heading would stand alone. The hook above has to run before this return, as
  // the order of hooks must not change between renders.
  if (tools.length === 0) return null;
  return (
    <section className="pb-18">
      <h2 className="flex items-center gap-6 pb-8 text-label font-bold">
        <Icon className="text-primary" name="bolt" size={16} />
        {t('پرکاربرد', 'Frequently used', 'الأكثر استخدامًا')}
      </h2>
      <div className="flex flex-wrap gap-8">
        {tools.map(({ tool, group }) => (
          <Button
            className="inline-flex min-h-40 items-center gap-6 rounded-full border bg-surface px-14 text-label font-bold data-pressed:bg-surface-muted"
            key={tool.route}
            onPress={() => onOpen(tool.route)}
            style={{ borderColor: tintOf(group.color, 32) }}
          >
            <Icon color={inkOf(group.color)} name={tool.icon} size={16} />
            {t(...tool.title)}
          </Button>
        ))}
      </div>
    </section>
  );
}
