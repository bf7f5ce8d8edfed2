/*
 * Checks the layout, the ranking and the search of the console's tools on four small made-up
 * groups, in which a tool's name is also its route.
 */
import { expect, test } from 'vitest';
import { textsIn } from '#core/model/language.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import type { ToolGroup } from '../../common/index.ts';
import { columnsOf, findTools, frequentTools } from './arrange.ts';

const group = (key: string, ...tools: string[]): ToolGroup => ({
  key,
  icon: 'tune',
  color: '#000000',
  title: [key, key, key],
  tools: tools.map((name) => ({ route: name, icon: 'tune', title: [name, name, name] })),
});
/**
 * Their heights are 4, 2, 2 and 2, a group counting its tools plus one. In three columns the
 * fourth group meets 4, 2 and 2, and the first of the two shortest takes it.
 */
const groups = [group('گروه‌ها', 'a', 'b', 'نرخ‌های ارز'), group('two', 'c'), group('three', 'd'), group('four', 'e')];

test('columns stay balanced, and there are never more than groups', () => {
  const keys = (count: number) => columnsOf(groups, count).map((column) => column.map(({ key }) => key).join());
  expect(keys(3)).toEqual(['گروه‌ها', 'two,four', 'three']);
  expect(columnsOf(groups.slice(0, 1), 3)).toHaveLength(1);
});

test('what is used most comes first, and one tool alone is no list', () => {
  const routes = (uses: Record<string, number>) =>
    frequentTools(groups, new Map(Object.entries(uses))).map(({ tool }) => tool.route);
  // `a` and `b` tie at 5 and fall back to the order of their routes; `gone` is in no group and is
  // ignored.
  expect(routes({ b: 5, a: 5, c: 9, gone: 20 })).toEqual(['c', 'a', 'b']);
  expect(routes({ a: 5, gone: 20 })).toEqual([]);
});

test('a tool is found by its own name and by that of its group, however the words are joined', () => {
  const found = (query: string) =>
    findTools(groups, normalizePersianText(query), textsIn.fa).map(({ tool }) => tool.route);
  for (const query of ['نرخ‌های ارز', 'نرخ های', 'نرخهای', 'نرخهاي'])
    expect(found(query), query).toEqual(['نرخ‌های ارز']);
  // Matches the name of the first group, which brings all three of its tools.
  expect(found('گروهها')).toHaveLength(3);
  expect(found('x')).toEqual([]);
});
