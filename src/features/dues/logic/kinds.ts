// The kinds of dues: what they are called, their colour and their icon.

import type { DueEntry } from '#core/model/due.ts';
import { CalendarEventKind } from '#core/model/enums.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

interface DueKindLook {
  readonly label: TextTriple;
  readonly color: string;
  readonly icon: IconName;
}

export const dueKinds: Readonly<Record<CalendarEventKind, DueKindLook>> = {
  aghsat: { label: ['قسط', 'Installment', 'قسط'], color: '#E0A235', icon: 'credit_card' },
  chek: { label: ['چک', 'Cheque', 'شيك'], color: '#7A5AF8', icon: 'receipt_long' },
  buildingCharge: {
    label: ['شارژ ساختمان', 'Building charge', 'رسوم المبنى'],
    color: '#2E90FA',
    icon: 'apartment',
  },
  hadaf: { label: ['هدف', 'Goal', 'هدف'], color: '#12B76A', icon: 'flag' },
  recurring: { label: ['تکرارشونده', 'Recurring', 'متكرر'], color: '#EF6820', icon: 'autorenew' },
  reminder: { label: ['یادآور', 'Reminder', 'تذكير'], color: '#F79009', icon: 'notifications_active' },
};

/** What nobody gave a name is called by its kind. */
export const dueName = (t: Texts, { title, kind }: Pick<DueEntry, 'title' | 'kind'>): string =>
  title.trim() || t(...dueKinds[kind].label);

/** As the subject of a sentence: a cheque falls due, not whom it pays, and an installment, not its loan. */
export function spokenDueName(t: Texts, due: Pick<DueEntry, 'title' | 'kind'>): string {
  const name = due.title.trim();
  if (name && due.kind === 'chek') return t(`چک «${name}»`, `Cheque “${name}”`, `شيك «${name}»`);
  if (name && due.kind === 'aghsat') return t(`قسط «${name}»`, `Installment “${name}”`, `قسط «${name}»`);
  return dueName(t, due);
}

export const placeOfKind = (kind: CalendarEventKind): number => CalendarEventKind.indexOf(kind);

/** The kinds in view after a tap on one of them. The last one stays; one that comes back stands behind the others. */
export function withToggledKind(
  kinds: readonly CalendarEventKind[],
  kind: CalendarEventKind,
): readonly CalendarEventKind[] {
  if (!kinds.includes(kind)) return [...kinds, kind];
  return kinds.length > 1 ? kinds.filter((other) => other !== kind) : kinds;
}
