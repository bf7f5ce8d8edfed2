// One text that two people changed. Whoever wrote in other lines than the other disturbs nobody; where both changed the same
// lines, both versions stand in the text, so that no word of either is lost.

/** Lines that take the place of others. */
interface Change {
  readonly from: number;
  readonly to: number;
  readonly lines: readonly string[];
}

interface JoinedText {
  readonly text: string;
  /** Something stands there in two versions: somebody has to look through it. */
  readonly isDoubled: boolean;
}

/** A comparison of more lines than that would take too long; then all between the first and the last change is one. */
const mostCompared = 1_000_000;

function changesBetween(before: readonly string[], after: readonly string[]): readonly Change[] {
  let start = 0;
  while (start < before.length && start < after.length && before[start] === after[start]) start++;
  let [end, endAfter] = [before.length, after.length];
  while (end > start && endAfter > start && before[end - 1] === after[endAfter - 1]) {
    end--;
    endAfter--;
  }
  const [rows, columns] = [end - start, endAfter - start];
  if (rows === 0 && columns === 0) return [];
  if (rows * columns === 0 || rows * columns > mostCompared) {
    return [{ from: start, to: end, lines: after.slice(start, endAfter) }];
  }
  /** How many lines are alike from there on. */
  const alike = Array.from({ length: rows + 1 }, () => new Uint32Array(columns + 1));
  for (let row = rows - 1; row >= 0; row--) {
    for (let column = columns - 1; column >= 0; column--) {
      alike[row]![column] =
        before[start + row] === after[start + column]
          ? alike[row + 1]![column + 1]! + 1
          : Math.max(alike[row + 1]![column]!, alike[row]![column + 1]!);
    }
  }
  const changes: Change[] = [];
  let [row, column] = [0, 0];
  while (row < rows || column < columns) {
    const [from, first] = [row, column];
    while (row < rows || column < columns) {
      if (row < rows && column < columns && before[start + row] === after[start + column]) break;
      if (column === columns || (row < rows && alike[row + 1]![column]! >= alike[row]![column + 1]!)) row++;
      else column++;
    }
    if (row > from || column > first) {
      changes.push({ from: start + from, to: start + row, lines: after.slice(start + first, start + column) });
    }
    for (; row < rows && column < columns && before[start + row] === after[start + column]; row++) column++;
  }
  return changes;
}

const isEmpty = (lines: readonly string[]) => lines.every((line) => line.trim() === '');
const textOf = (lines: readonly string[]) => lines.join('\n').trim();
/** Rows and items stand together without a blank line. */
const item = /^\s*(?:[-*+|>]|\d+[.)]\s)/;

/** Both, unless one holds the other. */
function inTurn(theirs: readonly string[], mine: readonly string[]): readonly string[] {
  if (textOf(mine).includes(textOf(theirs))) return mine;
  if (textOf(theirs).includes(textOf(mine))) return theirs;
  const [last, first] = [theirs.at(-1)!, mine[0]!];
  const isApart = !last.trim() || !first.trim() || (item.test(last) && item.test(first));
  return [...theirs, ...(isApart ? [] : ['']), ...mine];
}

/** What both have stands once. */
function united(theirs: readonly string[], mine: readonly string[]): readonly string[] {
  const lines: string[] = [];
  let at = 0;
  for (const change of changesBetween(theirs, mine)) {
    lines.push(...theirs.slice(at, change.from), ...inTurn(theirs.slice(change.from, change.to), change.lines));
    at = change.to;
  }
  return lines.concat(theirs.slice(at));
}

const meet = (a: Change, b: Change) =>
  (a.from < b.to && b.from < a.to) || (a.from === b.from && a.from === a.to && b.from === b.to);

/** A stretch of the text as one of them left it. */
function versionOf(before: readonly string[], { from, to }: Omit<Change, 'lines'>, changes: readonly Change[]) {
  const lines: string[] = [];
  let at = from;
  for (const change of changes) {
    lines.push(...before.slice(at, change.from), ...change.lines);
    at = change.to;
  }
  return lines.concat(before.slice(at, to));
}

export function joinedText(before: string, mine: string, theirs: string): JoinedText {
  const lines = before.split('\n');
  const left = {
    mine: [...changesBetween(lines, mine.split('\n'))],
    theirs: [...changesBetween(lines, theirs.split('\n'))],
  };
  const joined: (readonly string[])[] = [];
  let at = 0;
  let isDoubled = false;
  const add = (to: Change) => {
    joined.push(lines.slice(at, to.from), to.lines);
    at = to.to;
  };
  for (;;) {
    const [own, other] = [left.mine[0], left.theirs[0]];
    if (!own || !other) break;
    if (!meet(own, other)) {
      const isOwnFirst = own.from < other.from || (own.from === other.from && own.to === own.from);
      add((isOwnFirst ? left.mine : left.theirs).shift()!);
      continue;
    }
    let [from, to] = [Math.min(own.from, other.from), Math.max(own.to, other.to)];
    const taken = { mine: [left.mine.shift()!], theirs: [left.theirs.shift()!] };
    for (let isGrowing = true; isGrowing; ) {
      isGrowing = false;
      for (const who of ['mine', 'theirs'] as const) {
        while (left[who][0] && left[who][0].from < to) {
          const next = left[who].shift()!;
          taken[who].push(next);
          to = Math.max(to, next.to);
          isGrowing = true;
        }
      }
    }
    const [ownLines, otherLines] = [taken.mine, taken.theirs].map((changes) => versionOf(lines, { from, to }, changes));
    const isAlike = textOf(ownLines!) === textOf(otherLines!);
    // New lines at one place are two additions, and no two versions of something.
    isDoubled ||=
      !isAlike &&
      !(isEmpty(lines.slice(from, to)) && ownLines!.every((line) => !line.trim() || !otherLines!.includes(line)));
    add({ from, to, lines: isAlike ? ownLines! : united(otherLines!, ownLines!) });
  }
  for (const change of [...left.mine, ...left.theirs]) add(change);
  return { text: [...joined.flat(), ...lines.slice(at)].join('\n'), isDoubled };
}
