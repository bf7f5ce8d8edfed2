/*
 * Shows the roles as small labels, each with its number of people, and folds a long list. It keeps
 * the order it is given, which the user counts have already sorted by size.
 */
import { localizedDigits } from '#core/model/format.ts';
import { givenName } from '#core/model/given-names.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ShowMoreWrap } from '#core/ui/lists/show-more.tsx';
import type { UserCounts } from '../store/user-counts.ts';

/** How many people have which role. */
export function RoleShares({ byRole }: Pick<UserCounts, 'byRole'>) {
  const t = useTexts();
  const language = useLanguage();
  // Without roles the heading goes too.
  if (byRole.length === 0) return null;
  // Four labels show while folded, and these are the largest roles because of the order of the
  // list. Nothing is marked as always visible, so no role escapes the folding.
  return (
    <section>
      <h3 className="pb-8 text-caption text-text-muted">{t('توزیع نقش‌ها', 'Role distribution', 'توزيع الأدوار')}</h3>
      <ShowMoreWrap
        alwaysVisible={() => false}
        collapsedCount={4}
        itemBuilder={([name, count]) => (
          <span
            className="inline-flex items-center gap-6 rounded-full border border-border py-4 ps-12 pe-6 text-label"
            key={name}
          >
            <bdi>{givenName('role', name, language)}</bdi>
            <span className="rounded-full bg-neutral-soft px-8 py-1 text-label-medium font-bold text-text-secondary">
              {localizedDigits(String(count), language)}
            </span>
          </span>
        )}
        items={byRole}
      />
    </section>
  );
}
