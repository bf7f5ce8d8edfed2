// What happens on the server while one looks.
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { words } from '#core/model/words.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { FactList } from '#core/ui/cards/fact-list.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { SteppedList } from '#core/ui/lists/show-more.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import { actionTone, eventLook, isComing, isDanger } from '../../logic/kinds.ts';
import type { Numbered } from '../../logic/live.ts';
import type { LiveChange, LiveRequest, ServerEvent } from '../../logic/reports.ts';
import { clockText, countText, errorsText, momentText, msText, statusTone, toneOf } from '../../logic/texts.ts';
import { liveProvider } from '../../store/live.ts';
import { repeatedCodesProvider, suspiciousProvider } from '../../store/reports.ts';
import { Latin, MethodBadge, Nothing, Remark, Row, Rows, TonePill } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/**
 * Reads the live state once and shares it out among the cards. The events are sifted twice, for
 * comings and for dangers: one that passes both tests stands in both cards, one that passes
 * neither in none. Of the changes the first 20 are drawn. The two warning cards read providers of
 * their own and can be absent.
 */
export function LiveTab() {
  const { t } = useWriting();
  const { requests, events, changes } = useAtomValue(liveProvider);
  return (
    <>
      <RequestsCard requests={requests} />
      <RepeatedCodes />
      <TitledCard accentIcon icon="timeline" title={t('ورود و خروج', 'Sign-ins and sign-outs', 'الدخول والخروج')}>
        <EventList events={events.filter(isComing)} />
      </TitledCard>
      <TitledCard accentIcon icon="security" title={t('امنیت و رویدادها', 'Security and events', 'الأمان والأحداث')}>
        <EventList events={events.filter(isDanger)} />
      </TitledCard>
      <SuspiciousLogins />
      <TitledCard accentIcon icon="history" title={t('تغییرهای سامانه', 'Changes', 'التغييرات')}>
        {changes.length === 0 ? (
          <Nothing>
            {t(
              'از وقتی نگاه می‌کنی چیزی عوض نشده.',
              'Nothing has changed since you look.',
              'لم يتغير شيء منذ بدأت المتابعة.',
            )}
          </Nothing>
        ) : (
          <Rows>
            {changes.slice(0, 20).map((change) => (
              <ChangeRow change={change} key={change.number} />
            ))}
          </Rows>
        )}
      </TitledCard>
    </>
  );
}

/** What is known of one thing that happened. */
const showFacts = (title: ReactNode, rows: readonly (readonly [string, ReactNode])[]) =>
  void showAppSheet(() => (
    <AppSheetFrame title={title}>
      <FactList rows={rows} />
    </AppSheetFrame>
  ));

/**
 * The most rows drawn at once; the number of errors in the heading isn’t bound by it.
 */
const mostShown = 40;

/**
 * Shows the stream of requests, which can be held still for reading and narrowed to the errors of
 * the server. Both choices are local to this card: holding it doesn’t stop the other cards or the
 * stream itself.
 */
function RequestsCard({ requests }: { requests: readonly Numbered<LiveRequest>[] }) {
  const writing = useWriting();
  const { t } = writing;
  // undefined follows the stream; a list is the one that was there when “Hold” was pressed. Only
  // the reference is kept, so the hold relies on each update bringing a new list: one changed in
  // place would move on under it. An empty list can be held, too, since [] is truthy.
  const [held, setHeld] = useState<typeof requests>();
  const [errorsOnly, setErrorsOnly] = useState(false);
  // What follows is derived from this one list, so under a hold the number of errors stands still
  // together with the rows.
  const all = held ?? requests;
  // Only the answers from 500 up count: 503 does, 404 doesn’t.
  const failed = all.filter(({ status }) => status >= 500);
  // Sifted first and cut afterwards. With 100 requests of which 45 failed, the errors view draws
  // 40 failed ones and the pill says 45; cut first, it would find only the failures among the
  // first 40.
  const shown = (errorsOnly ? failed : all).slice(0, mostShown);
  const count = failed.length;
  return (
    <TitledCard
      accentIcon
      icon="bolt"
      title={t('درخواست‌های زنده', 'Live requests', 'الطلبات المباشرة')}
      trailing={
        <span className="flex items-center gap-8">
          {count > 0 && <TonePill tone="danger">{errorsText(count, writing)}</TonePill>}
          <IconActionButton
            color={readableColorOf(held ? 'warning' : 'primary')}
            icon={held ? 'play_arrow' : 'pause'}
            label={held ? t('ادامه', 'Go on', 'متابعة') : t('نگه داشتن', 'Hold', 'إيقاف مؤقت')}
            onPress={() => setHeld(held ? undefined : requests)}
          />
        </span>
      }
    >
      <SegmentedFilter
        label={t('کدام درخواست‌ها', 'Which requests', 'أي الطلبات')}
        onChanged={(key) => setErrorsOnly(key === 'errors')}
        segments={[
          { key: 'all', label: t(...words.all) },
          { key: 'errors', label: t('خطاهای سرور', 'Server errors', 'أخطاء الخادم') },
        ]}
        selectedKey={errorsOnly ? 'errors' : 'all'}
      />
      {shown.length === 0 ? (
        <Nothing>
          {held
            ? t('نگه داشته شده', 'On hold', 'موقوف مؤقتًا')
            : t('منتظر درخواست‌ها…', 'Waiting for requests…', 'بانتظار الطلبات…')}
        </Nothing>
      ) : (
        <Rows>
          {shown.map((request) => (
            <RequestRow key={request.number} request={request} />
          ))}
        </Rows>
      )}
    </TitledCard>
  );
}

/**
 * One request in a line, with everything known of it a press away. The status colours the pill on
 * the left, while the duration is coloured by itself on the right, so a slow success stands out as
 * well.
 */
function RequestRow({ request }: { request: LiveRequest }) {
  const writing = useWriting();
  const { t } = writing;
  const { method, path, status, durationMs, at, name, ip } = request;
  // Made from the request already at hand, without asking the server. The sheet keeps this request
  // even when newer ones push its row out of the list.
  const show = () =>
    showFacts(`${method} • ${countText(status, writing)}`, [
      [t('زمان', 'Time', 'الوقت'), momentText(at, writing)],
      [t('مسیر', 'Path', 'المسار'), <Latin key="path">{path}</Latin>],
      [t('مدت', 'Took', 'المدة'), msText(durationMs, writing)],
      [t('کاربر', 'User', 'المستخدم'), name],
      ['IP', ip && <Latin key="ip">{ip}</Latin>],
    ]);
  // The duration gets its tone from the two marks 800 and 2000, in milliseconds like durationMs
  // itself.
  return (
    <Row
      detail={name}
      leading={
        <>
          <MethodBadge method={method} />
          <TonePill tone={statusTone(status)}>{countText(status, writing)}</TonePill>
        </>
      }
      onPress={show}
      title={<Latin>{path}</Latin>}
      trailing={
        <span className="text-caption">
          <span className="block font-bold" style={{ color: readableColorOf(toneOf(durationMs, 800, 2000)) }}>
            {msText(durationMs, writing)}
          </span>
          <span className="block text-text-muted">{clockText(at, writing)}</span>
        </span>
      }
    />
  );
}

/**
 * Draws the events in the order given, beginning with 20. itemBuilder gets an index below
 * itemCount, which is what the two ! rely on. The key is the id, and the index stands in where the
 * id is empty, so that events without one don’t share a key.
 */
export function EventList({ events }: { events: readonly ServerEvent[] }) {
  const { t } = useWriting();
  if (events.length === 0) return <Nothing>{t('رویدادی ثبت نشده.', 'No events yet.', 'لا أحداث بعد.')}</Nothing>;
  return (
    <SteppedList
      collapsedCount={20}
      itemBuilder={(index) => <EventRow event={events[index]!} key={events[index]!.id || index} />}
      itemCount={events.length}
    />
  );
}

/**
 * The kind decides icon, tone and label through eventLook; the icon and the title share the tone.
 */
function EventRow({ event }: { event: ServerEvent }) {
  const writing = useWriting();
  const { t } = writing;
  const { kind, name, identity, ip, route, userAgent, createdAt } = event;
  const { icon, tone, label } = eventLook(kind);
  // The first that isn’t empty, from the most telling to the least: with no name but the identity
  // u42, the line begins with u42 and the route stays out of it. The sheet lists all three apart.
  const subject = name || identity || route;
  // Optional facts are wrapped only when they are there; otherwise the empty value itself goes on
  // to FactList and not an element around nothing.
  const show = () =>
    showFacts(t(...label), [
      [t('زمان', 'Time', 'الوقت'), momentText(createdAt, writing)],
      [t('کاربر', 'User', 'المستخدم'), name],
      [t('شماره', 'Number', 'الرقم'), identity && <Latin key="identity">{identity}</Latin>],
      [t('مسیر', 'Path', 'المسار'), route && <Latin key="route">{route}</Latin>],
      ['IP', ip && <Latin key="ip">{ip}</Latin>],
      [t('دستگاه', 'Device', 'الجهاز'), userAgent && <Latin key="device">{userAgent}</Latin>],
    ]);
  return (
    <Row
      detail={[subject, ip].filter(Boolean).join(' • ')}
      leading={<Icon color={readableColorOf(tone)} name={icon} size={20} />}
      onPress={show}
      title={<span style={{ color: readableColorOf(tone) }}>{t(...label)}</span>}
      trailing={<span className="text-caption text-text-muted">{clockText(createdAt, writing)}</span>}
    />
  );
}

/**
 * Names a change by its action and table, as in “UPDATE • orders”, and uses the same text as the
 * title of the sheet. The path in there is preceded by its method, as the path alone doesn’t tell
 * a reading from a writing.
 */
function ChangeRow({ change }: { change: LiveChange }) {
  const writing = useWriting();
  const { t } = writing;
  const { action, table, name, at, uri, method, ip, sensitive } = change;
  const title = `${action} • ${table}`;
  // For a change that isn’t sensitive the last value is false and not a “No”.
  const show = () =>
    showFacts(<Latin>{title}</Latin>, [
      [t('زمان', 'Time', 'الوقت'), momentText(at, writing)],
      [t('کاربر', 'User', 'المستخدم'), name],
      [t('مسیر', 'Path', 'المسار'), <Latin key="uri">{`${method} ${uri}`}</Latin>],
      ['IP', ip && <Latin key="ip">{ip}</Latin>],
      [t('حساس', 'Sensitive', 'حساس'), sensitive && t('بله', 'Yes', 'نعم')],
    ]);
  return (
    <Row
      detail={name}
      leading={<ActionDot action={action} sensitive={sensitive} />}
      onPress={show}
      title={<Latin>{title}</Latin>}
      trailing={<span className="text-caption text-text-muted">{clockText(at, writing)}</span>}
    />
  );
}

/**
 * Being sensitive outweighs the kind of action: such a change gets the mark of danger whatever the
 * action, all others a dot in the tone of their action. Left out, sensitive counts as false.
 */
export const ActionDot = ({ action, sensitive = false }: { action: string; sensitive?: boolean }) =>
  sensitive ? (
    <Icon className="text-danger" name="priority_high" size={18} />
  ) : (
    <span className="size-9 shrink-0 rounded-full" style={{ background: colorOf(actionTone(action)) }} />
  );

/** These two are only there when there is something to see. */
function RepeatedCodes() {
  const writing = useWriting();
  const { t } = writing;
  // Not yet loaded and empty are treated alike, so the card doesn’t flash up while waiting. The
  // hooks stand above the early return, because React needs them at each drawing.
  const rows = useAtomValue(repeatedCodesProvider).value ?? [];
  if (rows.length === 0) return null;
  // A receiver of whom not one code was used is marked as danger: 6 codes with 0 used is red, 6
  // with 1 used is muted. Without a receiver the row stays and says that the number is hidden, so
  // the counts can still be seen.
  return (
    <WarningCard icon="password" title={t('درخواست مکرر کد', 'Codes asked for again and again', 'طلب الرموز مرارًا')}>
      <Rows>
        {rows.map(({ receiver, requests, verified }, index) => (
          <Row
            // biome-ignore lint/suspicious/noArrayIndexKey: without the right to it the number is not there
            key={index}
            title={receiver ? <Latin>{receiver}</Latin> : t('شماره‌ی پنهان', 'Hidden number', 'رقم مخفي')}
            trailing={
              <span className={`text-caption font-bold ${verified === 0 ? 'text-danger' : 'text-text-muted'}`}>
                {t(`${requests} کد`, `${requests} codes`, `${requests} رموز`)}
                {' • '}
                {t(`${verified} استفاده‌شده`, `${verified} used`, `المستخدم ${verified}`)}
              </span>
            }
          />
        ))}
      </Rows>
      <Remark>
        {t(
          'هر کد یک پیامک پولی است، و درخواست کد هرگز ناموفق نمی‌شود.',
          'Every code is a paid SMS, and asking for one never fails.',
          'كل رمز رسالة مدفوعة، وطلبه لا يفشل أبدًا.',
        )}
      </Remark>
    </WarningCard>
  );
}

/**
 * Follows the same pattern as RepeatedCodes: nothing loaded or nothing found gives no card at all.
 */
function SuspiciousLogins() {
  const writing = useWriting();
  const { t } = writing;
  const rows = useAtomValue(suspiciousProvider).value ?? [];
  if (rows.length === 0) return null;
  // Each row tells how many attempts failed and on how many accounts, as in “12 failed attempts •
  // 3 accounts”: many accounts from one source look different from one person mistyping. A missing
  // ip is replaced by a text, which would repeat itself from row to row and so couldn’t serve as
  // the key.
  return (
    <WarningCard icon="gpp_bad" title={t('تلاش‌های مشکوک ورود', 'Suspicious sign-ins', 'محاولات دخول مشبوهة')}>
      <Rows>
        {rows.map(({ ip, attempts, identities, lastAt }, index) => (
          <Row
            detail={[
              t(`${attempts} تلاش ناموفق`, `${attempts} failed attempts`, `${attempts} محاولات فاشلة`),
              t(`${identities} حساب`, `${identities} accounts`, `${identities} حسابات`),
            ].join(' • ')}
            // biome-ignore lint/suspicious/noArrayIndexKey: without the right to it the address is not there
            key={index}
            title={ip ? <Latin>{ip}</Latin> : t('IP پنهان', 'IP hidden', 'IP مخفي')}
            trailing={<span className="text-caption text-text-muted">{clockText(lastAt, writing)}</span>}
          />
        ))}
      </Rows>
    </WarningCard>
  );
}

/**
 * Gives both warnings the same frame. It may stand below its users, since they reach for it only
 * when drawn, after the whole module has been evaluated.
 */
const WarningCard = ({ icon, title, children }: { icon: IconName; title: string; children: ReactNode }) => (
  <TitledCard accentIcon icon={icon} title={title}>
    {children}
  </TitledCard>
);
