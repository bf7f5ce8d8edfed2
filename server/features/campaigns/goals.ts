// What a campaign wants people to do, as it shows in the traces that they leave.
import { memberOf } from '#core/model/json.ts';
import { isIn, type Stretch } from '#server/features/analytics/hours.ts';
import { cameIn, type User } from '#server/features/analytics/users.ts';

type Reached = (user: User, stretch: Stretch) => boolean;

const goals: Readonly<Record<string, Reached>> = {
  // Only the first of them counts.
  owns_data: ({ made: [first] }, stretch) => first !== undefined && isIn(stretch, first.hour),
  first_aha: ({ firstInsight }, stretch) => firstInsight !== null && isIn(stretch, firstInsight),
  active_day: cameIn,
};

export const hasReached = (event: string, user: User, stretch: Stretch): boolean =>
  memberOf<Reached>(goals, event)?.(user, stretch) ?? false;
