// The person's home layout: one for all their devices, changed here also without a network.
import { serverDocument } from '#core/live/server-document.ts';
import { type HomeLayout, layoutCopy, layoutDocument, readHomeLayout, usualLayout } from '../logic/layout.ts';

export const homeLayout = serverDocument<HomeLayout>({
  key: 'home.layout',
  path: '/home-layout',
  table: 'home_layout_pref',
  read: readHomeLayout,
  toCopy: layoutCopy,
  toBody: (layout) => ({ layout: layoutDocument(layout) }),
});

export const resetHomeLayout = () => homeLayout.reset(usualLayout);
