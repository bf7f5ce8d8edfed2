// The guide: what each part of the app is for and how it is used. Its topics stand in core/model/guide.
import type { Feature } from '#core/navigation/index.ts';

export const feature: Feature = {
  pages: {
    guide: () => import('./views/guide-screen.tsx').then((module) => module.GuideScreen),
    'guide-chapter': () => import('./views/topic-screen.tsx').then((module) => module.TopicScreen),
  },
};

export { isAboutSomething } from './logic/about.ts';
