/*
 * Stacks, for each rank in turn, a large shining badge, a ringed avatar and a small badge; ring
 * and avatar share radius 22, from which the ring's place is computed.
 */
import { VarnuRank } from '#core/model/enums.ts';
import { PersonAvatar } from '../cards/person-avatar.tsx';
import { RankBadge } from './rank-badge.tsx';
import { RankRing } from './rank-ring.tsx';

export const RankSamples = () => (
  <div className="flex flex-wrap gap-20 p-8">
    {VarnuRank.map((rank) => (
      <span className="flex flex-col items-center gap-16" key={rank}>
        <RankBadge rank={rank} shines size={64} />
        <RankRing radius={22} rank={rank}>
          <PersonAvatar name="نرگس" radius={22} />
        </RankRing>
        <RankBadge rank={rank} size={22} />
      </span>
    ))}
  </div>
);
