// The arrow keys in a month of seven columns: the focus moves from day to day. Each day's button carries `data-day`, and
// what holds them all `data-days` with their number.
import type { KeyboardEvent } from 'react';

export function moveByDays(event: KeyboardEvent<HTMLElement>) {
  const month = event.currentTarget.closest<HTMLElement>('[data-days]');
  const day = Number(event.currentTarget.dataset.day);
  const forward = getComputedStyle(event.currentTarget).direction === 'rtl' ? -1 : 1;
  const targets: Record<string, number> = {
    ArrowRight: day + forward,
    ArrowLeft: day - forward,
    ArrowDown: day + 7,
    ArrowUp: day - 7,
    Home: 1,
    End: Number(month?.dataset.days),
  };
  const target = targets[event.key];
  if (target === undefined) return;
  event.preventDefault();
  month?.querySelector<HTMLElement>(`[data-day="${target}"]`)?.focus();
}
