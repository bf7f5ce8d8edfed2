// What the guide is made of. Names of buttons and pages stand in « » in every language, and a test holds them to what the
// app shows.
import type { TextTriple } from '../language.ts';

/** In the order of the guide. */
export const guideTopicIds = [
  'getting-started',
  'app-tour',
  'bank-accounts',
  'transactions',
  'categories',
  'bank-sms',
  'budgets',
  'aghsat',
  'hoshdar',
  'chek',
  'hadaf',
  'reports',
  'reminders',
  'recurring',
  'talab',
  'dong',
  'daraei',
  'portfolio_arzesh',
  'price-board',
  'calendar',
  'plan',
  'buildings',
  'payroll',
  'profile-security',
  'offline-sync',
  'kifpool',
  'monitoring',
] as const;
export type GuideTopicId = (typeof guideTopicIds)[number];

/** What a topic's feature needs: an Android phone, the internet, or a right that not everybody has. */
export type GuideNeed = 'android' | 'online' | 'permission';

export type GuideBlock =
  | { readonly text: TextTriple }
  | { readonly steps: readonly TextTriple[] }
  | { readonly points: readonly TextTriple[] }
  | { readonly terms: readonly (readonly [term: TextTriple, meaning: TextTriple])[] }
  | { readonly tip: TextTriple }
  | { readonly warning: TextTriple };

export interface GuideSection {
  readonly title: TextTriple;
  readonly blocks: readonly GuideBlock[];
}

export interface GuideTopic {
  readonly title: TextTriple;
  /** What it covers, in a sentence. */
  readonly summary: TextTriple;
  /** Further words by which people look for it, in any language. */
  readonly words: string;
  readonly needs?: readonly GuideNeed[];
  /** For people with a right of the office. */
  readonly isForStaff?: boolean;
  readonly sections: readonly GuideSection[];
  /** What people ask when something is not as they expected. */
  readonly problems?: readonly { readonly question: TextTriple; readonly answer: TextTriple }[];
}
