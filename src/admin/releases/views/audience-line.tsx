// Who hears of a release: people who came from Cafe Bazaar, everybody else, or nobody.
import type { Release } from '#core/model/records/release.ts';
import { reaches } from '#core/model/releases.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { audienceNames } from './texts.ts';

interface AudienceLineProps {
  release: Release;
  /**
   * Comes beside the release and is not read from it, so that a form can show whom the release
   * would reach if it were active.
   */
  isActive: boolean;
}

export function AudienceLine({ release, isActive }: AudienceLineProps) {
  const t = useTexts();
  // This goes before the links: an inactive release notifies no one, whatever its download options
  // are.
  if (!isActive) {
    return (
      <p className="text-caption text-text-muted">
        {t('غیرفعال؛ به کسی اعلان نمی‌شود', 'Inactive: notifies no one', 'غير مفعّل؛ لا يُعلِم أحدًا')}
      </p>
    );
  }
  // The two keys serve both as the question to reaches and as the index into audienceNames, so a
  // further audience needs an entry in both.
  const audiences = (['store', 'direct'] as const).map((key) => ({ key, isReached: reaches(release, key) }));
  // Only when neither audience is reached does the warning replace the list. If just one is
  // reached, both are named below and the other is struck through.
  if (!audiences.some(({ isReached }) => isReached)) {
    return (
      <p className="flex items-center gap-6 text-caption font-semibold text-danger">
        <Icon name="error_outline" size={15} />
        {t('این نسخه به هیچ کاربری اعلان نمی‌شود', 'This version notifies no one', 'لن يُعلَم أي مستخدم بهذا الإصدار')}
      </p>
    );
  }
  return (
    <p className="flex flex-wrap items-center gap-x-12 gap-y-6 text-caption text-text-muted">
      {t('اعلان به', 'Notifies', 'يُعلِم')}
      {audiences.map(({ key, isReached }) => (
        <span
          className={`inline-flex items-center gap-4 font-semibold ${isReached ? 'text-success' : 'line-through'}`}
          key={key}
        >
          <Icon name={isReached ? 'check_circle' : 'block'} size={14} />
          {t(...audienceNames[key])}
        </span>
      ))}
    </p>
  );
}
