// How the console lays out its tools, and finds one.
import type { Texts } from '#core/model/language.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import type { Tool, ToolGroup } from '../../common/index.ts';

/** Each group goes where the column is still the shortest. */
export function columnsOf(groups: readonly ToolGroup[], count: number): readonly (readonly ToolGroup[])[] {
  const columns = Array.from({ length: Math.max(Math.min(count, groups.length), 1) }, () => ({
    groups: [] as ToolGroup[],
    height: 0,
  }));
  for (const group of groups) {
    const shortest = columns.reduce((least, column) => (column.height < least.height ? column : least));
    shortest.groups.push(group);
    shortest.height += group.tools.length + 1;
  }
  return columns.map((column) => column.groups);
}

export interface PlacedTool {
  readonly tool: Tool;
  readonly group: ToolGroup;
}

const placedIn = (groups: readonly ToolGroup[]): readonly PlacedTool[] =>
  groups.flatMap((group) => group.tools.map((tool) => ({ tool, group })));

const shownCount = 4;

/** What this person opens most; nothing while that is a single tool. */
export function frequentTools(groups: readonly ToolGroup[], uses: ReadonlyMap<string, number>): readonly PlacedTool[] {
  const usesOf = ({ tool }: PlacedTool) => uses.get(tool.route) ?? 0;
  const used = placedIn(groups)
    .filter((placed) => usesOf(placed) > 0)
    .toSorted((one, other) => usesOf(other) - usesOf(one) || (one.tool.route < other.tool.route ? -1 : 1));
  return used.length > 1 ? used.slice(0, shownCount) : [];
}

/** By the name of the tool or of its group, with or without the spaces in it. */
export function findTools(groups: readonly ToolGroup[], query: string, t: Texts): readonly PlacedTool[] {
  const wanted = [query, query.replaceAll(' ', '')] as const;
  const fits = (name: string) => {
    const text = normalizePersianText(name);
    return text.includes(wanted[0]) || text.replaceAll(' ', '').includes(wanted[1]);
  };
  return placedIn(groups).filter(({ tool, group }) => fits(t(...tool.title)) || fits(t(...group.title)));
}
