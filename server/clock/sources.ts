// All that the clock is to tell a household between two moments.
import type { Server } from '#server/api/server.ts';
import type { Noting, Span, Telling } from '#server/api/telling.ts';
import type { Household } from '#server/people/household.ts';

export const tellingsBetween = (
  { features }: Pick<Server, 'features'>,
  household: Household,
  span: Span,
): readonly (Telling | Noting)[] =>
  features.flatMap(({ tells = [] }) => tells.flatMap((source) => source(household, span)));
