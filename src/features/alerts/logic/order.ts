import { isSpent, isTriggered } from '#core/model/alerts/condition.ts';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';

const rankOf = (alert: Hoshdar) => (isTriggered(alert) ? 0 : alert.faal ? 1 : isSpent(alert) ? 2 : 3);
const rangAt = ({ akharinShellikAt }: Hoshdar) => (akharinShellikAt ? Date.parse(akharinShellikAt) : 0);

/** What is met now first, then what still waits; among equals, what rang last. */
export const mostTellingFirst = (alerts: readonly Hoshdar[]): readonly Hoshdar[] =>
  alerts.toSorted((a, b) => rankOf(a) - rankOf(b) || rangAt(b) - rangAt(a));
