// Which pages are open: one stack for each section of the shell and one above the shell. Pure: every operation gives a
// new state. A page keeps its identity while it is open, so what it holds (place, filters, drafts) stays.
import type { RouteMatch } from './route.ts';

export interface PageEntry extends RouteMatch {
  readonly id: number;
  /** Path and query. */
  readonly location: string;
  /** Whatever the caller handed over; lost on reload. */
  readonly extra: unknown;
  /** Hands the page's result to whoever pushed it. */
  readonly close?: (result: unknown) => void;
}

export interface PageStacks {
  /** The root location of the section that the shell shows. */
  readonly section: string;
  readonly sections: Readonly<Record<string, readonly PageEntry[]>>;
  readonly above: readonly PageEntry[];
  /** Sections in the order of their visits, for the way back. */
  readonly visited: readonly string[];
}

export const homeLocation = '/app/home';
export const noPages: PageStacks = { section: homeLocation, sections: {}, above: [], visited: [] };

const visitedLimit = 12;

let lastId = 0;
export const openPage = (
  match: RouteMatch,
  location: string,
  extra?: unknown,
  close?: PageEntry['close'],
): PageEntry => ({
  ...match,
  id: ++lastId,
  location,
  extra,
  close,
});

export const sectionPages = (stacks: PageStacks) => stacks.sections[stacks.section] ?? [];
/** The page that the person sees. */
export const topPage = (stacks: PageStacks) => stacks.above.at(-1) ?? sectionPages(stacks).at(-1);
export const allPages = (stacks: PageStacks) => [...Object.values(stacks.sections).flat(), ...stacks.above];

/** Coming back to a section that was visited before cuts the way back there, so nobody walks in circles. */
export function visit(visited: readonly string[], section: string): readonly string[] {
  const known = visited.indexOf(section);
  return known >= 0 ? visited.slice(0, known + 1) : [...visited, section].slice(-visitedLimit);
}

/** Shows a section as it was left. */
export const showSection = (stacks: PageStacks, section: string): PageStacks => ({
  ...stacks,
  section,
  above: [],
  visited: visit(stacks.visited, section),
});

/** Keeps the pages that are open already and asked for unchanged. */
function reuse(open: readonly PageEntry[], wanted: readonly PageEntry[]): readonly PageEntry[] {
  const changed = wanted.findIndex((page, index) => {
    const there = open[index];
    return !there || there.location !== page.location || there.route !== page.route || there.extra !== page.extra;
  });
  return changed < 0 ? open.slice(0, wanted.length) : [...open.slice(0, changed), ...wanted.slice(changed)];
}

/** Replaces what is shown by a chain of pages: the list below, the detail above. */
export function goTo(stacks: PageStacks, chain: readonly PageEntry[]): PageStacks {
  const section = chain.find((page) => page.route.section)?.route.section;
  const above = reuse(
    stacks.above,
    chain.filter((page) => page.route.aboveShell),
  );
  if (!section) return { ...stacks, above };
  const inside = chain.filter((page) => !page.route.aboveShell);
  const pages = reuse(stacks.sections[section] ?? [], inside);
  return { ...showSection(stacks, section), sections: { ...stacks.sections, [section]: pages }, above };
}

/** Puts a page on top. A page that belongs inside its section stays there, with the bottom bar. */
export function push(stacks: PageStacks, page: PageEntry): PageStacks {
  const { section, aboveShell } = page.route;
  const pages = sectionPages(stacks);
  if (aboveShell || stacks.above.length > 0 || section !== stacks.section || pages.length === 0) {
    return { ...stacks, above: [...stacks.above, page] };
  }
  return { ...stacks, sections: { ...stacks.sections, [section]: [...pages, page] } };
}

/** Takes the top page away; undefined when there is nothing below it. */
export function pop(stacks: PageStacks): PageStacks | undefined {
  const pages = sectionPages(stacks);
  if (stacks.above.length > 0) {
    if (stacks.above.length === 1 && pages.length === 0) return;
    return { ...stacks, above: stacks.above.slice(0, -1) };
  }
  if (pages.length > 1) return { ...stacks, sections: { ...stacks.sections, [stacks.section]: pages.slice(0, -1) } };
}

/** The page stays what it is, under another address. */
export function moveTo(stacks: PageStacks, id: number, location: string): PageStacks {
  const moved = (pages: readonly PageEntry[]) => pages.map((page) => (page.id === id ? { ...page, location } : page));
  const sections = Object.entries(stacks.sections).map(([section, pages]) => [section, moved(pages)]);
  return { ...stacks, sections: Object.fromEntries(sections), above: moved(stacks.above) };
}

/** Back to the section visited before this one. */
export function previousSection(stacks: PageStacks): PageStacks | undefined {
  const section = stacks.visited.at(-2);
  return section ? showSection(stacks, section) : undefined;
}

/** How often the person can go back before leaving the app. */
export const stepsBack = (stacks: PageStacks) =>
  Math.max(0, stacks.above.length + sectionPages(stacks).length - 1) + Math.max(0, stacks.visited.length - 1);

/** Closes every page that is no longer allowed. */
export function keepPages(stacks: PageStacks, allowed: (page: PageEntry) => boolean): PageStacks {
  if (allPages(stacks).every(allowed)) return stacks;
  const sections = Object.fromEntries(
    Object.entries(stacks.sections).map(([section, pages]) => {
      const refused = pages.findIndex((page) => !allowed(page));
      return [section, refused < 0 ? pages : pages.slice(0, refused)];
    }),
  );
  const visited = stacks.visited.filter((section) => sections[section]?.length);
  return { ...stacks, sections, visited, above: stacks.above.filter(allowed) };
}
