// Which part of the app a route belongs to, told from the first word of its path.

const words: Readonly<Record<string, string>> = {
  admin:
    'admin analytics audit-api-log audit-log currency event-log map-provider monitor official-holiday queue role user wage-policy',
  aghsat: 'aghsat aghsat-prefs',
  app_update: 'android-version app',
  article: 'article blog',
  assistant: 'assistant insights',
  attachment: 'attachment',
  auth: 'auth profile',
  bank_sms: 'sms-result',
  basic: 'basic-info config geo select-list',
  building: 'building',
  chat: 'chat',
  chek: 'chek',
  daraei: 'daraei',
  dong: 'dong dong-member dong-transaction',
  hadaf: 'hadaf hadaf-variz',
  hesab_banki: 'hesab-banki',
  hoshdar: 'hoshdar',
  notification: 'announcement notification push-notification',
  plan: 'checkin plan timeline',
  preferences: 'home-layout onboarding preferences services-layout',
  property: 'property',
  referral: 'moaref',
  reminder: 'reminder',
  support: 'app-rating support',
  sync: 'sync',
  talab: 'talab',
  transaction: 'recurring-transaction transaction transaction-budget transaction-category',
  wallet: 'campaign kifpool padash rank',
};
/**
 * Turns the lists inside out, so that each single word leads to its area: 'checkin plan timeline'
 * gives three entries that all lead to plan. A word put under two areas would count for the later
 * one, since a Map keeps the last value of a key.
 */
const areaOfWord = new Map(
  Object.entries(words).flatMap(([area, list]) => list.split(' ').map((word) => [word, area] as const)),
);

/**
 * The leading slash makes the first piece empty, so the word is the second: '/dong-member/7' gives
 * 'dong-member' and so dong. An empty route has no second piece and ends as other.
 */
export const areaOf = (route: string): string => areaOfWord.get(route.split('/')[1] ?? '') ?? 'other';
