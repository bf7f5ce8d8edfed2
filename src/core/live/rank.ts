// The signed-in person's rank, and whether it has just risen.
import { atom } from 'jotai';
import { profileProvider } from '#core/auth/index.ts';
import { dayMs } from '#core/model/day-number.ts';
import { VarnuRank } from '#core/model/enums.ts';
import { docOf } from '#core/model/json.ts';
import { isHigherRank, type Rank, readRank } from '#core/model/rank.ts';
import { guardApiCall, ifOffered, notOffered } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { plainCopy, serverSnapshot } from './server-snapshot.ts';

export interface RankRise {
  readonly rank: VarnuRank;
  readonly from: VarnuRank;
  /** When it was noticed, in epoch milliseconds. */
  readonly at: number;
}

interface Known {
  /** As it came. */
  readonly body: unknown;
  /** Null where the server shows none. */
  readonly rank: Rank | null;
  /** The last one. */
  readonly rise: RankRise | null;
}

const named = (value: unknown) => VarnuRank.find((rank) => rank === value);

function readRise(value: unknown): RankRise | null {
  const { rank: to, from: before, at } = docOf(value);
  const [rank, from] = [named(to), named(before)];
  return rank && from && typeof at === 'number' ? { rank, from, at } : null;
}

const version = 3;
const tenMinutes = 600_000;

/** A snapshot. */
export const rankProvider = serverSnapshot<Known>({
  async load(client, held) {
    const answer = await ifOffered(
      guardApiCall(
        (body) => body,
        () => client.get('/rank'),
      ),
    );
    if (!answer.ok) return answer;
    const body = answer.value === notOffered ? null : answer.value;
    const [rank, before] = [readRank(body), held?.rank?.rank];
    const hasRisen = rank && before && isHigherRank(rank.rank, before);
    const rise = hasRisen ? { rank: rank.rank, from: before, at: now() } : (held?.rise ?? null);
    return { ok: true, value: { body, rank, rise } };
  },
  freshFor: tenMinutes,
  copy: plainCopy(
    'rank.cache',
    (value) => {
      const { v, body, rise } = docOf(value);
      if (v !== version) throw new TypeError('of another version');
      return { body, rank: readRank(body), rise: readRise(rise) };
    },
    ({ body, rise }) => ({ v: version, body, rise }),
  ),
});

/** Also known from the profile, before the server has said more; null without one. */
export const currentRankProvider = atom((get): VarnuRank | null => {
  const said = get(profileProvider)?.rank;
  if (said && !said.visible) return null;
  const { value } = get(rankProvider);
  return value ? (value.rank?.rank ?? null) : (said?.tier ?? null);
});

const week = 7 * dayMs;

/** A rise of the last days, unless the rank has fallen again. */
export const freshRiseProvider = atom((get): RankRise | null => {
  const rise = get(rankProvider).value?.rise;
  const present = get(currentRankProvider);
  return rise && present && !isHigherRank(rise.rank, present) && now() - rise.at <= week ? rise : null;
});
