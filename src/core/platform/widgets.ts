// The widgets on the phone's first screen. The phone keeps what the app tells them and draws them by itself, also while the
// app is closed. A browser has no such screen: the page /widgets shows them, and a test asks `varnuPhone.widgets`.
import { phone, resumed, Signal } from './phone.ts';
import { askOnPhone } from './phone-screen.ts';
import { keepWidgetContent, widgetContent } from './widget-content.ts';

export interface PhoneWidget {
  readonly kind: 'list' | 'hero' | 'report' | 'glance';
  /** The asset whose price a "hero" shows. */
  readonly code?: string | undefined;
  /** The card of home that a "glance" shows. */
  readonly instanceId?: string | undefined;
}

export interface PlacedWidget extends PhoneWidget {
  /** The phone's own number for it. */
  readonly id: number;
}

const placedKey = 'varnu.phone.widgets';
const changed = new Signal();

export function placedWidgets(): readonly PlacedWidget[] {
  try {
    const placed: unknown = JSON.parse(localStorage.getItem(placedKey) ?? '[]');
    return Array.isArray(placed) ? placed : [];
  } catch {
    return [];
  }
}

/** False when the phone has no room to keep it. */
function keep(write: () => void): boolean {
  try {
    write();
  } catch {
    return false;
  }
  changed.send();
  return true;
}

const place = (widgets: readonly PlacedWidget[]) =>
  keep(() => localStorage.setItem(placedKey, JSON.stringify(widgets)));

/** Asks as the phone does before a widget is placed; undefined when the person thinks better of it. */
export async function pinWidget(widget: PhoneWidget, question: string): Promise<boolean | undefined> {
  if (!(await askOnPhone('widget', question))) return;
  const placed = placedWidgets();
  return place([...placed, { ...widget, id: (placed.at(-1)?.id ?? 0) + 1 }]);
}

export const linkWidget = (id: number, instanceId: string) =>
  place(placedWidgets().map((widget) => (widget.id === id ? { ...widget, instanceId } : widget)));

export const removeWidget = (id: number) => place(placedWidgets().filter((widget) => widget.id !== id));

/** Tells the widgets of one kind what to show from now on. */
export const tellWidgets = (kind: 'settings' | 'glance' | 'report', content: object) =>
  keep(() => keepWidgetContent({ ...widgetContent(), [kind]: JSON.stringify(content) }));

/** Follows what stands on the first screen and what it was told, also from other tabs. */
export function followWidgets(look: () => void): () => void {
  const lookElsewhere = ({ key }: StorageEvent) => {
    if (key === null || key.startsWith(placedKey) || key === 'varnu.phone.widgetContent') look();
  };
  const stops = [changed.listen(look), resumed.listen(look)];
  addEventListener('storage', lookElsewhere);
  return () => {
    for (const stop of stops) stop();
    removeEventListener('storage', lookElsewhere);
  };
}

/** For tests. */
Object.assign(phone, {
  widgets: {
    get placed() {
      return placedWidgets();
    },
    get content() {
      return widgetContent();
    },
  },
});
