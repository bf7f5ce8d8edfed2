// The rewards that people say to have earned, those first that wait for the office.
import { RecordsPage } from '../../../common/index.ts';
import { openClaim } from './claim-sheet.tsx';
import { claims, states } from './claims.tsx';

const { darkhast, ...decided } = states;

export const ClaimsScreen = () => (
  <RecordsPage
    filters={[
      {
        kind: 'segments',
        key: 'vaziat',
        isAbove: true,
        isOrder: true,
        label: ['وضعیت', 'Status', 'الحالة'],
        none: darkhast.name,
        options: { taeed: decided.taeed.name, rad: decided.rad.name },
        query: (vaziat) => ({ vaziat }),
      },
    ]}
    onPress={openClaim}
    query={{ vaziat: 'darkhast' }}
    records={claims}
  />
);
