import type { GuideTopic } from './topic.ts';

export const buildings: GuideTopic = {
  title: ['ساختمان‌ها', 'Buildings', 'المباني'],
  summary: [
    'شارژ، واحدها و صندوق ساختمان، برای مدیر و ساکنان.',
    'Charges, units and the fund of a building, for managers and residents.',
    'رسوم المبنى ووحداته وصندوقه، للمدير والسكان.',
  ],
  words: 'شارژ مدیر ساختمان واحد آپارتمان همسایه صندوق charge unit manager apartment fund رسوم مدير وحدة شقة صندوق',
  needs: ['online'],
  sections: [
    {
      title: ['هر کس چه می‌بیند', 'Who sees what', 'من يرى ماذا'],
      blocks: [
        {
          terms: [
            [
              ['مدیر', 'Manager', 'المدير'],
              [
                'واحدها، شارژ هر کدام و گردش صندوق.',
                'The units, what each one owes, and the fund.',
                'الوحدات وما على كل منها وحركة الصندوق.',
              ],
            ],
            [
              ['ساکن', 'Resident', 'الساكن'],
              [
                'شارژ واحد خودش و پرداخت‌هایش.',
                'The charges of their own unit and what they paid.',
                'رسوم وحدته وما دفعه.',
              ],
            ],
          ],
        },
      ],
    },
  ],
};
