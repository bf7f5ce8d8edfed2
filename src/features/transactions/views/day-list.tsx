// Days of transactions below each other, of which only those near the screen are drawn.

import { NearScreen } from '#core/ui/lists/near-screen.tsx';
import type { DayTransactions } from '../logic/day-groups.ts';
import { DayGroup, type DayGroupProps } from './day-group.tsx';

/** With how many a list begins, and by how many it grows. */
export const daysAtOnce = 12;

export interface DayListProps extends Pick<DayGroupProps, 'accountId' | 'selection' | 'isFound'> {
  days: readonly DayTransactions[];
}

export const DayList = ({ days, accountId, selection, isFound }: DayListProps) =>
  days.map((day, index) => (
    <NearScreen atOnce={index < 3} estimatedHeight={48 + day.transactions.length * 67} key={+day.day}>
      {() => (
        <DayGroup
          accountId={accountId}
          day={day}
          isFirst={!accountId && index === 0}
          isFound={isFound}
          selection={selection}
        />
      )}
    </NearScreen>
  ));
