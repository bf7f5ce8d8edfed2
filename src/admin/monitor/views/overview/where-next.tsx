// The other parts of the monitor, each with how it stands.
import { useAtomValue } from 'jotai';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import type { ReadableColor } from '#core/ui/theme/palette.ts';
import { percentText, requestsText, unknownFigure } from '../../logic/texts.ts';
import { liveProvider } from '../../store/live.ts';
import { useBackgroundProblems, useOpenProblems } from '../badges.ts';
import { Row, Rows } from '../pieces.tsx';
import { type TabKey, tabs, useOpenTab } from '../tabs.ts';
import { useWriting } from '../writing.ts';

/**
 * Lists every tab except the overview itself. A press goes through useOpenTab to the setter that
 * MonitorScreen provides, so the row changes the same state as the tab bar and the card has to be
 * drawn inside OpenTab.
 */
export function WhereNext() {
  const writing = useWriting();
  const { t } = writing;
  const openTab = useOpenTab();
  const { status, events } = useAtomValue(liveProvider);
  // The same two counts that feed the badges of the tab bar. Undefined means not known, which is
  // different from 0, none found; the texts below keep the two apart.
  const [problems, troubles] = [useOpenProblems(), useBackgroundProblems()];
  const { app, presence, host } = status!;
  // Counts the events the live state holds at this moment, not all that ever happened.
  const count = events.length;
  const cpu = host.cpuPercent;
  // The empty text stands for a missing reading and turns into the unknown figure in the last row.
  // Testing for null keeps an idle processor at 0 percent as a real reading.
  const processor = cpu === null ? '' : percentText(cpu, writing);
  // Only the first two rows take their tone from a count: 3 open problems make the first one
  // danger, 0 makes it success. The other tones are fixed, so the warning colour of the live row
  // is no judgement.
  const rows: readonly (readonly [TabKey, ReadableColor, string])[] = [
    [
      'errors',
      problems ? 'danger' : 'success',
      problems === undefined
        ? unknownFigure
        : problems === 0
          ? t('هیچ مشکلی باز نیست', 'No open problems', 'لا مشكلات مفتوحة')
          : t(`${problems} مشکل باز`, `${problems} open problems`, `${problems} مشكلات مفتوحة`),
    ],
    [
      'background',
      troubles ? 'warning' : 'success',
      troubles === undefined
        ? unknownFigure
        : troubles === 0
          ? t('کارها و سرویس‌های بیرونی سالم‌اند', 'Jobs and outside services are fine', 'المهام والخدمات الخارجية سليمة')
          : t(
              `${troubles} مشکل در کارها و سرویس‌ها`,
              `${troubles} problems with jobs and services`,
              `${troubles} مشكلات في المهام والخدمات`,
            ),
    ],
    [
      'services',
      'primary',
      t('پرمصرف، کم‌مصرف و بی‌استفاده', 'Used much, little and never', 'كثيرة الاستخدام وقليلته وغير المستخدمة'),
    ],
    ['live', 'warning', t(`${count} رویداد اخیر`, `${count} recent events`, `الأحداث الأخيرة: ${count}`)],
    ['api', 'info', requestsText(app.totalRequests, writing)],
    [
      'users',
      'primary',
      t(
        `${presence.onlineUsers} کاربر آنلاین`,
        `${presence.onlineUsers} users online`,
        `المستخدمون المتصلون: ${presence.onlineUsers}`,
      ),
    ],
    [
      'system',
      'success',
      processor ? t(`پردازنده ${processor}`, `Processor ${processor}`, `المعالج ${processor}`) : unknownFigure,
    ],
  ];
  return (
    <TitledCard accentIcon icon="explore" title={t('بعد کجا بروم؟', 'Where next?', 'إلى أين بعد ذلك؟')}>
      <Rows>
        {rows.map(([key, tone, detail]) => {
          // Icon and name come from the table that the tab bar reads, so a row and the tab it
          // opens are called the same.
          const { icon, label } = tabs[key];
          return (
            <Row
              detail={detail}
              key={key}
              leading={<IconTile icon={icon} size={36} tone={tone} />}
              onPress={() => openTab(key)}
              title={t(...label)}
            />
          );
        })}
      </Rows>
    </TitledCard>
  );
}
