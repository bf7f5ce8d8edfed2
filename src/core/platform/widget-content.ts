// What the app has told the widgets of the phone's first screen. It stands apart from them because whoever signs out
// empties it, which the first load has to know.

const key = 'varnu.phone.widgetContent';

/** By its kind, as JSON texts. */
export type WidgetContent = Readonly<Record<string, string>>;

/** Read anew each time: another tab may have told them something meanwhile. */
export function widgetContent(): WidgetContent {
  try {
    return JSON.parse(localStorage.getItem(key) ?? '{}');
  } catch {
    return {};
  }
}

export const keepWidgetContent = (content: WidgetContent) => localStorage.setItem(key, JSON.stringify(content));

/** Nothing of a person stays on the phone's first screen when they have left. */
export const emptyWidgets = () => globalThis.localStorage?.removeItem(key);
