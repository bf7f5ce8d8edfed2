// Where the pictures of the map come from. The one that is active is on every phone at once.
import { MapProvider, tileAddressProblem, zoomProblem } from '#core/model/records/map-provider.ts';
import { words } from '#core/model/words.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { type EditedRecords, RecordsPage } from '../../common/index.ts';
import { activeText, tooShort } from './texts.ts';

/**
 * Name and tile address are the two required fields, and each has a check of its own besides. The
 * subdomains, the source, the key and the zoom may be left out as far as this form is concerned.
 * The fields marked latin hold text for machines, such as an address or a key, while the name and
 * the source are free text in the writer's own language.
 */
const providers: EditedRecords<MapProvider> = {
  path: 'map-provider',
  right: 'map_provider',
  table: 'map-provider',
  record: MapProvider,
  // Being active shows twice, in the tone of the icon and in a chip, so that it does not rest on
  // colour alone. The address is set from left to right, since it would be jumbled inside a
  // Persian or Arabic line, and it may break anywhere because a long address has no spaces to
  // break at.
  row: ({ name, tileUrlTemplate, isActive }, t) => ({
    face: { view: <IconTile icon="public" size={36} tone={isActive ? 'primary' : 'neutral'} /> },
    title: name,
    detail: (
      <bdi className="wrap-anywhere" dir="ltr">
        {tileUrlTemplate}
      </bdi>
    ),
    chips: isActive ? [{ label: t(...activeText), variant: 'primary' }] : [],
  }),
  empty: {
    icon: 'map',
    title: ['ارائه‌دهنده‌ای ثبت نشده', 'No map provider yet', 'لا يوجد مزود خرائط بعد'],
    message: [
      'تا آن وقت، نقشه‌ی خود وارنو دیده می‌شود.',
      'Until then, people see Varnu’s own map.',
      'حتى ذلك الحين يرى الناس خريطة وارنو نفسها.',
    ],
  },
  deleting: { done: ['ارائه‌دهنده حذف شد', 'Map provider deleted', 'تم حذف مزود الخرائط'] },
  form: {
    new: ['ارائه‌دهنده جدید', 'New map provider', 'مزود خرائط جديد'],
    edit: ['ویرایش ارائه‌دهنده', 'Edit map provider', 'تعديل مزود الخرائط'],
    fields: [
      { kind: 'text', name: 'name', label: words.name, required: true, problem: tooShort },
      {
        kind: 'text',
        name: 'tileUrlTemplate',
        label: ['قالب آدرس کاشی (Tile URL)', 'Tile address (Tile URL)', 'قالب عنوان القطع (Tile URL)'],
        required: true,
        latin: true,
        keyboard: 'url',
        problem: tileAddressProblem,
      },
      {
        kind: 'text',
        name: 'subdomains',
        label: ['زیردامنه‌ها (مثلاً abc)', 'Subdomains (such as abc)', 'النطاقات الفرعية (مثل abc)'],
        latin: true,
      },
      { kind: 'text', name: 'attribution', label: ['منبع/کپی‌رایت', 'Source/copyright', 'المصدر/حقوق النشر'] },
      {
        kind: 'text',
        name: 'apiKey',
        label: ['کلید API (اختیاری)', 'API key (optional)', 'مفتاح API (اختياري)'],
        latin: true,
      },
      {
        kind: 'number',
        name: 'maxZoom',
        label: ['بیشینه زوم', 'Maximum zoom', 'أقصى تكبير'],
        // Hands on the value alone. A check in these forms may also take the whole record as its
        // second argument, as the one for the currency pair does, and the zoom is judged without
        // it.
        problem: (zoom) => zoomProblem(zoom),
      },
      { kind: 'switch', name: 'isActive', label: ['این نقشه فعال باشد', 'Use this map', 'استخدم هذه الخريطة'] },
    ],
  },
};

/**
 * No filters, query or tap handler are given, so the page works from the description alone.
 */
export const MapProvidersScreen = () => <RecordsPage records={providers} />;
