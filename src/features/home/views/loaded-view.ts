// The view of a card, brought when it is first placed. What was prepared is there in the first picture, where React's own
// lazy() would show nothing for another third of a second.
import { type ComponentType, useEffect, useState } from 'react';

type Load<Props> = () => Promise<ComponentType<Props>>;

// biome-ignore lint/suspicious/noExplicitAny: views of every kind stand side by side
const views = new Map<Load<any>, ComponentType<any>>();

export async function prepareView<Props>(load: Load<Props>): Promise<ComponentType<Props>> {
  const View = await load();
  views.set(load, View);
  return View;
}

/** Undefined until it is here. @param load the same function each time */
export function useLoadedView<Props>(load: Load<Props>) {
  const [View, setView] = useState<ComponentType<Props> | 'failed' | undefined>(() => views.get(load));
  useEffect(() => {
    if (View) return;
    prepareView(load).then(
      (loaded) => setView(() => loaded),
      () => setView('failed'),
    );
  }, [View, load]);
  return [View, () => setView(undefined)] as const;
}
