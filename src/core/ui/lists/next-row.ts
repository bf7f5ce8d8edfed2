// Where the keyboard goes when the row that it stood on is deleted.

const rowsInSight = () =>
  [...document.querySelectorAll<HTMLElement>('[data-row]')].filter((row) =>
    row.checkVisibility({ visibilityProperty: true }),
  );

const patienceMs = 1000;

/** Call it before the rows go: it finds the one that takes their place, and gives it the focus when that is lost. */
export function focusNextRow(deleted: readonly string[]) {
  const rows = rowsInSight().map((row) => row.dataset.row!);
  const last = rows.findLastIndex((id) => deleted.includes(id));
  const stays = (id: string) => !deleted.includes(id);
  const next = rows.slice(last + 1).find(stays) ?? rows.slice(0, last + 1).findLast(stays);
  if (last < 0 || next === undefined) return;
  // A question or a list of actions that is still closing gives the focus back first, to a row that is gone by then.
  const until = performance.now() + patienceMs;
  const look = () => {
    if (document.activeElement === document.body) {
      const row = rowsInSight().find(({ dataset }) => dataset.row === next);
      (row?.matches('button') ? row : row?.querySelector('button'))?.focus({ preventScroll: true });
    } else if (performance.now() < until) requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
}
