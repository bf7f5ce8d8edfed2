// What a role allows, chosen from the tree of all that can be allowed.
import { useAtomValue, useSetAtom } from 'jotai';
import { type ReactNode, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { Checkbox } from 'react-aria-components/Checkbox';
import { Disclosure, DisclosurePanel } from 'react-aria-components/Disclosure';
import { formatPercent, localizedDigits } from '#core/model/format.ts';
import type { Permission } from '#core/model/records/permission.ts';
import type { Role } from '#core/model/records/role.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { SearchBox } from '#core/ui/fields/search-box.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyNotice, ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import type { OwnFieldProps } from '../../../common/index.ts';
import { codesIn, isLeaf, matching, toggled } from '../../logic/permission-tree.ts';
import { permissionTreeProvider } from '../../store/permission-tree.ts';
import { permissionIcon } from './permission-icons.ts';

/**
 * Reads the codes from the record and hands a complete new list to change with every tick; it
 * keeps no copy of its own. A tree that has loaded is shown even if there is an error as well, so
 * the error view appears only when there is nothing to choose from.
 */
export function PermissionsField({ record: { permissions, roleType }, change }: OwnFieldProps<Role>) {
  const t = useTexts();
  const { value: tree, error } = useAtomValue(permissionTreeProvider);
  const renew = useSetAtom(permissionTreeProvider);
  // Counts what the role holds, including codes the tree does not know. With "gone" and
  // "chek_list" held this says 2, while the picker, which counts within the tree, says 1.
  const count = permissions.length;
  return (
    <section>
      <h3 className="pb-8 text-label font-bold">
        {t(`دسترسی‌ها (${count})`, `Permissions (${count})`, `الصلاحيات (${count})`)}
      </h3>
      {roleType === 'root' && (
        <p className="pb-8 text-caption text-text-muted">
          {t(
            'این نقش همه‌ی دسترسی‌ها را دارد، انتخاب‌شده یا نه.',
            'This role has all permissions, selected or not.',
            'لهذا الدور كل الصلاحيات، سواء حُدّدت أم لا.',
          )}
        </p>
      )}
      {roleType === 'admin' && (
        <p className="pb-8 text-caption text-text-muted">
          {t(
            'اجازه‌ی تغییر چیزی فقط همراه با اجازه‌ی دیدن صفحه‌ی آن به کار می‌آید.',
            'A permission to change something works only along with the one that opens its page.',
            'لا يعمل إذن تغيير شيء إلا مع إذن فتح صفحته.',
          )}
        </p>
      )}
      {tree ? (
        <PermissionPicker onChanged={(codes) => change({ permissions: codes })} selected={permissions} tree={tree} />
      ) : error ? (
        <ErrorStateView
          message={t(
            'دریافت درخت دسترسی ناموفق بود.',
            'Failed to load the permission tree.',
            'فشل تحميل شجرة الصلاحيات.',
          )}
          onRetry={() => void renew('now')}
        />
      ) : (
        <LoadingSkeleton blocks={1} padding="none" />
      )}
    </section>
  );
}

interface PickerProps {
  tree: readonly Permission[];
  /**
   * May hold codes that the tree lacks; ticking leaves those in place.
   */
  selected: readonly string[];
  onChanged: (codes: readonly string[]) => void;
}

/**
 * Keeps just the search text and the earlier selection as state. What is ticked comes from the
 * selected codes each time, so the picker follows the record when it changes elsewhere.
 */
function PermissionPicker({ tree, selected, onChanged }: PickerProps) {
  const t = useTexts();
  const language = useLanguage();
  const [sought, setSought] = useState('');
  /** From before all were chosen or none: a slip there would cost a long list of ticks. */
  const [earlier, setEarlier] = useState<readonly string[]>();
  const held = new Set(selected);
  const codes = codesIn(tree);
  // Counted over the tree and not over the selection, so it can't exceed the number of codes and
  // the share stays between 0 and 1: 3 of 12 give 0.25, shown as 25 percent.
  const chosen = codes.filter((code) => held.has(code)).length;
  // An empty tree must not count as whole, or the button would offer to clear it.
  const isWhole = codes.length > 0 && chosen === codes.length;
  const share = codes.length > 0 ? chosen / codes.length : 0;
  // The search narrows only what is listed below. The counts, the ring and the button for all
  // still work on the full tree.
  const shown = matching(tree, sought);
  // A tick by hand makes the kept selection worthless, since going back to it would undo that tick
  // too.
  const toggle = (some: readonly string[]) => {
    setEarlier(undefined);
    onChanged(toggled(selected, some));
  };
  const replace = (codes: readonly string[]) => {
    // The first selection is the one kept: after "Select all" and then "Clear all", the way back
    // leads to the ticks made by hand, not to the full list.
    setEarlier(earlier ?? selected);
    onChanged(codes);
  };
  // Called from a button that is drawn only while there is something to return to. An empty list
  // counts as such, so a role that had no ticks can go back to none.
  const takeBack = () => {
    setEarlier(undefined);
    onChanged(earlier!);
  };
  return (
    <div className="flex flex-col gap-10">
      <div className="flex flex-wrap items-center gap-12">
        <ProgressRing progress={share} size={56} strokeWidth={6}>
          <span className="text-label-medium font-bold">{formatPercent(share * 100, language)}</span>
        </ProgressRing>
        <p className="min-w-0 flex-1 basis-[8rem] text-body">
          {t(
            `${chosen} از ${codes.length} دسترسی انتخاب شده`,
            `${chosen} of ${codes.length} permissions selected`,
            `تم تحديد ${chosen} من ${codes.length} صلاحية`,
          )}
        </p>
        <AppButton
          disabled={codes.length === 0}
          icon={isWhole ? 'remove_done' : 'done_all'}
          label={isWhole ? t('پاک کردن همه', 'Clear all', 'مسح الكل') : t('انتخاب همه', 'Select all', 'تحديد الكل')}
          onPress={() => replace(isWhole ? [] : codes)}
          size="sm"
          variant="ghost"
        />
        {earlier && (
          <AppButton
            icon="undo"
            label={t('انتخاب قبلی', 'Earlier selection', 'الاختيار السابق')}
            onPress={takeBack}
            size="sm"
            variant="ghost"
          />
        )}
      </div>
      <SearchBox
        hint={t('جست‌وجوی دسترسی…', 'Search permissions…', 'ابحث في الصلاحيات…')}
        onChanged={setSought}
        value={sought}
      />
      {shown.length === 0 && sought.trim() !== '' && (
        <EmptyNotice title={t('دسترسی‌ای پیدا نشد', 'No permission found', 'لم يتم العثور على صلاحية')} />
      )}
      <Nodes held={held} isOpen={sought.trim() !== ''} nodes={shown} toggle={toggle} />
    </div>
  );
}

interface NodesProps {
  nodes: readonly Permission[];
  held: ReadonlySet<string>;
  /** Groups that nobody opened or closed by hand are open while something is searched for. */
  isOpen: boolean;
  /**
   * Takes the codes as a set to be switched together: a single one from a permission, everything
   * below it from a group.
   */
  toggle: (codes: readonly string[]) => void;
}

/**
 * Draws one level of the tree and hands the rest of its props down unchanged. Group calls it again
 * for its children, so the depth is that of the data. A group without a code is keyed by its name,
 * which therefore has to differ from those beside it.
 */
const Nodes = ({ nodes, ...rest }: NodesProps) => (
  <ul className="flex flex-col gap-6">
    {nodes.map((node) => (
      <li key={node.code ?? node.name}>
        {isLeaf(node) ? (
          <Tick codes={[node.code!]} name={node.name} {...rest}>
            {node.name}
          </Tick>
        ) : (
          <Group node={node} {...rest} />
        )}
      </li>
    ))}
  </ul>
);

/**
 * A group with a tick for everything in it and a heading that opens it. The tick stands beside the
 * button, not inside, so that ticking does not open or close the group.
 */
function Group({ node, ...rest }: Omit<NodesProps, 'nodes'> & { node: Permission }) {
  const { held, isOpen } = rest;
  const language = useLanguage();
  // Undefined until somebody opens or closes the group by hand; from then on that choice holds for
  // as long as the group stays on the page.
  const [opened, setOpened] = useState<boolean>();
  // A group closed by hand is false, not undefined, and so stays closed during a search.
  const isExpanded = opened ?? isOpen;
  // These are the codes below the node as it is shown. If a search for "see" has left one of two
  // permissions in a group, the group counts out of 1, and its tick switches that one and leaves
  // the hidden one alone.
  const codes = codesIn(node.children);
  const count = codes.filter((code) => held.has(code)).length;
  // The children are drawn only while the group is expanded, which keeps closed groups cheap; the
  // count in the heading comes from the codes and needs none of them.
  return (
    <Disclosure className="group rounded-12 border border-border" isExpanded={isExpanded} onExpandedChange={setOpened}>
      <div className="flex items-center ps-10">
        <Tick codes={codes} name={node.name} {...rest} />
        <h4 className="min-w-0 grow">
          <Button
            className="capped-growth flex min-h-44 w-full items-center gap-10 rounded-12 px-10 text-start"
            slot="trigger"
          >
            <Icon className="text-primary" name={permissionIcon(node.icon)} size={18} />
            <span className="whole-words text-body font-semibold">{node.name}</span>
            <span className="ms-auto flex items-center gap-10">
              <bdi className="text-caption text-text-muted">
                {localizedDigits(`${count}/${codes.length}`, language)}
              </bdi>
              <span className="flex text-icon-muted transition-[rotate] duration-220 group-data-expanded:rotate-180">
                <Icon name="expand_more" size={20} />
              </span>
            </span>
          </Button>
        </h4>
      </div>
      <DisclosurePanel className="h-(--disclosure-panel-height) overflow-clip transition-[height] duration-220 ease-in-out">
        {/* There are hundreds of them. */}
        <div className="px-12 pb-8">{isExpanded && <Nodes nodes={node.children} {...rest} />}</div>
      </DisclosurePanel>
    </Disclosure>
  );
}

interface TickProps extends Pick<NodesProps, 'held' | 'toggle'> {
  codes: readonly string[];
  /**
   * Read out as the label of the box. A group passes no children to its tick, so without this the
   * box would have no name.
   */
  name: string;
  children?: ReactNode;
}

function Tick({ codes, name, held, toggle, children }: TickProps) {
  // Decides between three looks: with two codes, 0 held is an empty box, 1 a dash and 2 a check
  // mark.
  const count = codes.filter((code) => held.has(code)).length;
  const isWhole = count === codes.length;
  return (
    <Checkbox
      aria-label={name}
      className="flex min-h-44 min-w-34 cursor-pointer items-center gap-10 rounded-8 text-body"
      isIndeterminate={count > 0 && !isWhole}
      isSelected={isWhole}
      onChange={() => {
        tick();
        // The new state that the checkbox reports is ignored. What happens follows from the codes
        // held: a box with a dash becomes whole first, and only a whole one is emptied.
        toggle(codes);
      }}
    >
      <span
        className={`grid size-22 shrink-0 place-items-center rounded-8 border-[1.5px] text-on-primary transition-colors ${count > 0 ? 'border-primary bg-primary' : 'border-field-line'}`}
      >
        {count > 0 && <Icon name={isWhole ? 'check' : 'remove'} size={16} />}
      </span>
      {children}
    </Checkbox>
  );
}
