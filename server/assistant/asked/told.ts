// What people tell at length, or several things at once, and what they put right a moment later.
import type { Checked } from './checked.ts';

export const told: readonly Checked[] = [
  ['قبض برق اومده ۳۸۰ تا ۲۰ دی وقت داره یادم بنداز', 'create_reminder', '20 دی'],
];
