// The first look: whether all is well, and where to go when it is not.
import { HeroCard } from '#core/ui/cards/accent-surfaces.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { ageOf } from '../../logic/live.ts';
import { durationText, uptimeText } from '../../logic/texts.ts';
import { useVerdict } from '../use-live.ts';
import { useWriting } from '../writing.ts';
import { ActiveAlerts } from './active-alerts.tsx';
import { AppHealth, Pulse, Resources } from './figures.tsx';
import { WhereNext } from './where-next.tsx';

/**
 * Runs from the verdict through its causes and figures to the ways onward. The sections pass
 * nothing to each other; each reads the shared state itself, so they can be reordered freely.
 */
export const OverviewTab = () => (
  <>
    <Headline />
    <ActiveAlerts />
    <Pulse />
    <Resources />
    <AppHealth />
    <WhereNext />
  </>
);

/**
 * Colour, icon and words all come from one useVerdict call, the hook that also feeds the pill
 * above the tabs.
 */
function Headline() {
  const writing = useWriting();
  const { t } = writing;
  const colors = useColors();
  const { state, level, icon, title, detail } = useVerdict();
  // Keyed by level, so each level needs a colour; warning and stale share one and differ only in
  // icon and words.
  const seeds = { ok: colors.primary, warning: colors.warning, stale: colors.warning, critical: colors.danger };
  const { uptimeSeconds, version } = state.status!;
  // The device's clock may stand behind heardAt, so the later of the two is used: heard at 10,000
  // with the clock at 9,400 reckons from 10,000. The age is taken at render and moves on only with
  // the next one.
  const seconds = ageOf(state, Math.max(Date.now(), state.heardAt)) / 1000;
  const age = durationText(seconds, writing);
  const up = uptimeText(uptimeSeconds, writing);
  // An empty text drops its entry when drawn, which is how a missing version and the age of a
  // stale state vanish. At 4.9 seconds the last entry says up to date, at 12 it names the age.
  // Icon names double as keys, so they must differ.
  const facts = [
    ['schedule', t(`روشن از ${up} پیش`, `Up for ${up}`, `يعمل منذ ${up}`)],
    ['sell', version && t(`نسخه‌ی ${version}`, `Version ${version}`, `الإصدار ${version}`)],
    [
      'sync',
      level === 'stale'
        ? ''
        : seconds < 5
          ? t('به‌روز', 'Up to date', 'محدّث')
          : t(`به‌روز تا ${age} پیش`, `Updated ${age} ago`, `محدّث منذ ${age}`),
    ],
  ] as const;
  return (
    <HeroCard seedColor={seeds[level]}>
      <div className="flex items-center gap-12">
        <span className="grid size-44 shrink-0 place-items-center rounded-full bg-white/16">
          <Icon name={icon} size={23} />
        </span>
        <div className="whole-words">
          <h2 className="text-title font-black">{title}</h2>
          <p className="text-caption opacity-85">{detail}</p>
        </div>
      </div>
      <div className="mt-12 flex flex-wrap gap-x-16 gap-y-6 border-t border-white/16 pt-10 text-label-small font-bold opacity-90">
        {facts.map(
          ([factIcon, text]) =>
            text && (
              <span className="flex items-center gap-5" key={factIcon}>
                <Icon name={factIcon} size={13} />
                {text}
              </span>
            ),
        )}
      </div>
    </HeroCard>
  );
}
