// Why people get no message who are not left alone on purpose, with how many there are of each.
import { useAtomValue } from 'jotai';
import { type WhyNot, whyNotNames } from '#core/model/campaigns.ts';
import { CampaignSettings } from '#core/model/records/campaign.ts';
import { useTexts } from '#core/state/language.ts';
import { settingsProvider } from '../../store/campaigns.ts';

/**
 * Serves both the preview and each step of the results, which hand over counts by reason.
 */
export function WhyNotList({ why }: { why: Readonly<Record<string, number>> }) {
  const t = useTexts();
  // The reasons may be shown before the settings are there; then the number of days comes from
  // what CampaignSettings reads out of an empty object.
  const { frequencyCapDays } = useAtomValue(settingsProvider).value ?? CampaignSettings.read({});
  // The order is that of whyNotNames, not of the data. Reasons with a count of zero or none are
  // dropped, and keys unknown to the table are ignored.
  const reasons = (Object.keys(whyNotNames) as readonly WhyNot[]).filter((reason) => why[reason]);
  if (reasons.length === 0) return null;
  return (
    <ul className="text-caption text-text-secondary">
      {reasons.map((reason) => {
        // Only the first capital N in a name is replaced, so it must be the placeholder: with a
        // cap of 3 it becomes 3. The cast restores the triple that map widens to a plain array.
        const [fa, en, ar] = whyNotNames[reason].map((name) => name.replace('N', `${frequencyCapDays}`)) as [
          string,
          string,
          string,
        ];
        const count = why[reason];
        return <li key={reason}>{t(`${fa}: ${count} نفر`, `${en}: ${count}`, `${ar}: ${count}`)}</li>;
      })}
    </ul>
  );
}
