// Which alerts brought good news since the person last looked.
import { dayNumber } from '#core/model/day-number.ts';
import type { When } from '#core/model/jalali.ts';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';

/** More of these is nothing to be happy about. */
const costs = new Set(['masraf_budget', 'kharj_daste', 'aghsat_tala']);

/** A phone that is new to the household does not celebrate what is long past. */
const newsDays = 7;

const isGood = ({ manba, shart, vaziat, tedadShellik }: Hoshdar) =>
  vaziat === 'shellik_shode' && tedadShellik > 0 && (shart === 'bishtar' || shart === 'roshd') && !costs.has(manba);

/** One entry for each time that an alert rang; an entry that is known was celebrated. */
export const goodNewsOf = (alerts: readonly Hoshdar[], today: When): readonly string[] =>
  alerts
    .filter((alert) => isGood(alert) && dayNumber(today) - dayNumber(alert.akharinShellikAt ?? 0) < newsDays)
    .map(({ id, tedadShellik }) => `${id}:${tedadShellik}`);
