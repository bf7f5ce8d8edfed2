CREATE TABLE person (
    id TEXT PRIMARY KEY,
    mobile TEXT NOT NULL UNIQUE,
    firstName TEXT NOT NULL,
    lastName TEXT,
    currencyId TEXT,
    role TEXT NOT NULL,
    password TEXT,
    source TEXT,
    createdAt TEXT NOT NULL
  ) STRICT;
INSERT INTO person VALUES ('3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', '09120001111', '09120001111', NULL, '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e5d', 'member', NULL, NULL, '2026-12-31T05:12:26.685Z');
CREATE TABLE session (
    id TEXT PRIMARY KEY,
    personId TEXT NOT NULL,
    access TEXT NOT NULL UNIQUE,
    accessUntil INTEGER NOT NULL,
    refresh TEXT NOT NULL,
    earlierRefresh TEXT,
    ip TEXT NOT NULL,
    userAgent TEXT NOT NULL,
    createdAt TEXT NOT NULL
  ) STRICT;
INSERT INTO session VALUES ('c2311053-6f55-4fea-a366-98564e3dd310', '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'W3kj6XOnPmxStfqqw-L0WCFBOvguZKvEQPxi5aK11BY', 1798697546725, 'etM5h9ET76mMlallV-phu4mvLjkoQx8AVWEmiiJv6fc', NULL, '127.0.0.1', 'lightMyRequest', '2026-12-31T05:12:26.727Z');
CREATE TABLE fingerprint (
    credentialId TEXT PRIMARY KEY,
    id TEXT NOT NULL,
    personId TEXT NOT NULL,
    publicKey TEXT NOT NULL,
    deviceName TEXT NOT NULL,
    platform TEXT NOT NULL,
    createdAt TEXT NOT NULL,
    lastUsedAt TEXT
  ) STRICT;
CREATE TABLE record (
    seq INTEGER PRIMARY KEY,
    owner TEXT NOT NULL,
    kind TEXT NOT NULL,
    id TEXT NOT NULL,
    doc TEXT NOT NULL,
    updatedAt TEXT NOT NULL,
    editedAt TEXT NOT NULL,
    deletedAt TEXT, madeAt TEXT,
    UNIQUE (owner, kind, id)
  ) STRICT;
INSERT INTO record VALUES (1, '', 'currency', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e5d', '{"name":"تومان","decimalPlaces":0}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (2, '', 'currency', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e6e', '{"name":"ریال","decimalPlaces":0}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (3, '', 'currency', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f01', '{"name":"دلار آمریکا","decimalPlaces":2}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (4, '', 'currency-rate', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f01', '{"fromCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f01","toCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e6e","source":"usd_market","isActive":true}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (5, '', 'currency', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f02', '{"name":"یورو","decimalPlaces":2}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (6, '', 'currency-rate', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f02', '{"fromCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f02","toCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e6e","source":"eur_market","isActive":true}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (7, '', 'currency', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f03', '{"name":"درهم امارات","decimalPlaces":2}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (8, '', 'currency-rate', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f03', '{"fromCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f03","toCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e6e","source":"aed_market","isActive":true}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (9, '', 'currency', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f04', '{"name":"لیر ترکیه","decimalPlaces":2}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (10, '', 'currency-rate', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f04', '{"fromCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f04","toCurrencyId":"01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e6e","source":"try_market","isActive":true}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (11, '', 'ravesh_pardakht', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7001', '{"name":"نقدی","code":"cash","color":"#22C55E"}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (12, '', 'ravesh_pardakht', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7002', '{"name":"کارت‌خوان","code":"pos","color":"#4B8CF7"}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (13, '', 'ravesh_pardakht', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7003', '{"name":"کارت به کارت","code":"card","color":"#F5C542"}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (14, '', 'ravesh_pardakht', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7004', '{"name":"پرداخت اینترنتی","code":"online","color":"#F97316"}', '2026-12-31T05:12:26.169Z', '2026-12-31T05:12:26.169Z', NULL, '2026-12-31T05:12:26.169Z');
INSERT INTO record VALUES (15, '', 'ravesh_pardakht', '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7005', '{"name":"چک","code":"cheque","color":"#8B5CF6"}', '2026-12-31T05:12:26.170Z', '2026-12-31T05:12:26.170Z', NULL, '2026-12-31T05:12:26.170Z');
INSERT INTO record VALUES (16, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '031ebbd7-e71c-4799-ac1f-1d2e786e232e', '{"name":"خوراک خانه","icon":"cart-shopping","iconColor":"#12B76A","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0}', '2026-12-31T05:12:26.699Z', '2026-12-31T05:12:26.699Z', NULL, '2026-12-31T05:12:26.699Z');
INSERT INTO record VALUES (17, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'b4eb8202-af73-48b9-983d-2b045aa65c3c', '{"name":"سوپرمارکت","icon":"basket","iconColor":"#12B76A","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"031ebbd7-e71c-4799-ac1f-1d2e786e232e"}', '2026-12-31T05:12:26.700Z', '2026-12-31T05:12:26.700Z', NULL, '2026-12-31T05:12:26.700Z');
INSERT INTO record VALUES (18, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '83ee396d-42ab-42a5-b8b6-38168e208f10', '{"name":"میوه و سبزی","icon":"apple-whole","iconColor":"#12B76A","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"031ebbd7-e71c-4799-ac1f-1d2e786e232e"}', '2026-12-31T05:12:26.700Z', '2026-12-31T05:12:26.700Z', NULL, '2026-12-31T05:12:26.700Z');
INSERT INTO record VALUES (19, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'bf80494d-3ca8-4dd9-b9cd-3a4ad1075d65', '{"name":"نان","icon":"bread-slice","iconColor":"#12B76A","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":2,"parentId":"031ebbd7-e71c-4799-ac1f-1d2e786e232e"}', '2026-12-31T05:12:26.700Z', '2026-12-31T05:12:26.700Z', NULL, '2026-12-31T05:12:26.700Z');
INSERT INTO record VALUES (20, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'dc84e7dc-55fb-432d-ae00-56c65b0f6c67', '{"name":"گوشت و مرغ","icon":"drumstick-bite","iconColor":"#12B76A","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":3,"parentId":"031ebbd7-e71c-4799-ac1f-1d2e786e232e"}', '2026-12-31T05:12:26.700Z', '2026-12-31T05:12:26.700Z', NULL, '2026-12-31T05:12:26.700Z');
INSERT INTO record VALUES (21, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'dd0a844d-7c80-46d5-943f-b11c6ef651f6', '{"name":"بیرون‌بر و رستوران","icon":"utensils","iconColor":"#F79009","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1}', '2026-12-31T05:12:26.700Z', '2026-12-31T05:12:26.700Z', NULL, '2026-12-31T05:12:26.700Z');
INSERT INTO record VALUES (22, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '0cf42a41-46c7-4686-97c8-f8cc33cb7f55', '{"name":"رستوران","icon":"utensils","iconColor":"#F79009","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"dd0a844d-7c80-46d5-943f-b11c6ef651f6"}', '2026-12-31T05:12:26.700Z', '2026-12-31T05:12:26.700Z', NULL, '2026-12-31T05:12:26.700Z');
INSERT INTO record VALUES (23, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '80552dda-38b4-4873-a021-8bca860a3d7d', '{"name":"کافه","icon":"coffee","iconColor":"#F79009","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"dd0a844d-7c80-46d5-943f-b11c6ef651f6"}', '2026-12-31T05:12:26.700Z', '2026-12-31T05:12:26.700Z', NULL, '2026-12-31T05:12:26.700Z');
INSERT INTO record VALUES (24, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '4ca5c87b-cff2-4547-970b-b46d7c011a64', '{"name":"خانه","icon":"house","iconColor":"#0F4D3F","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":2}', '2026-12-31T05:12:26.700Z', '2026-12-31T05:12:26.700Z', NULL, '2026-12-31T05:12:26.700Z');
INSERT INTO record VALUES (25, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'd1b12aeb-19f7-4aa9-89f4-23c0cfb9c980', '{"name":"اجاره","icon":"key","iconColor":"#0F4D3F","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"4ca5c87b-cff2-4547-970b-b46d7c011a64"}', '2026-12-31T05:12:26.700Z', '2026-12-31T05:12:26.700Z', NULL, '2026-12-31T05:12:26.700Z');
INSERT INTO record VALUES (26, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'e25cd903-afa1-4b0d-a511-0ff418aa3727', '{"name":"شارژ ساختمان","icon":"building","iconColor":"#0F4D3F","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"4ca5c87b-cff2-4547-970b-b46d7c011a64"}', '2026-12-31T05:12:26.700Z', '2026-12-31T05:12:26.700Z', NULL, '2026-12-31T05:12:26.700Z');
INSERT INTO record VALUES (27, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'd3494640-3c03-4028-95b0-bf80ef0a6e37', '{"name":"تعمیرات","icon":"wrench","iconColor":"#0F4D3F","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":2,"parentId":"4ca5c87b-cff2-4547-970b-b46d7c011a64"}', '2026-12-31T05:12:26.701Z', '2026-12-31T05:12:26.701Z', NULL, '2026-12-31T05:12:26.701Z');
INSERT INTO record VALUES (28, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'dcfca156-509a-4b8e-ac95-306d52416018', '{"name":"وسایل خانه","icon":"couch","iconColor":"#0F4D3F","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":3,"parentId":"4ca5c87b-cff2-4547-970b-b46d7c011a64"}', '2026-12-31T05:12:26.701Z', '2026-12-31T05:12:26.701Z', NULL, '2026-12-31T05:12:26.701Z');
INSERT INTO record VALUES (29, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'd2b5fcc9-12da-4ba1-aadb-32aa95185251', '{"name":"قبض‌ها","icon":"receipt","iconColor":"#06AED4","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":3}', '2026-12-31T05:12:26.701Z', '2026-12-31T05:12:26.701Z', NULL, '2026-12-31T05:12:26.701Z');
INSERT INTO record VALUES (30, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '11f72633-907e-4288-a122-920634540ff7', '{"name":"برق","icon":"bolt","iconColor":"#06AED4","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"d2b5fcc9-12da-4ba1-aadb-32aa95185251"}', '2026-12-31T05:12:26.701Z', '2026-12-31T05:12:26.701Z', NULL, '2026-12-31T05:12:26.701Z');
INSERT INTO record VALUES (31, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '8da96d98-f0c7-4cc8-8749-06c240482b42', '{"name":"آب","icon":"droplet","iconColor":"#06AED4","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"d2b5fcc9-12da-4ba1-aadb-32aa95185251"}', '2026-12-31T05:12:26.706Z', '2026-12-31T05:12:26.706Z', NULL, '2026-12-31T05:12:26.706Z');
INSERT INTO record VALUES (32, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'a02a8471-9e8d-45a5-833e-00c1bbeba687', '{"name":"گاز","icon":"fire","iconColor":"#06AED4","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":2,"parentId":"d2b5fcc9-12da-4ba1-aadb-32aa95185251"}', '2026-12-31T05:12:26.706Z', '2026-12-31T05:12:26.706Z', NULL, '2026-12-31T05:12:26.706Z');
INSERT INTO record VALUES (33, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'af3f055d-6106-40f4-ba86-a6b9b3eb0944', '{"name":"اینترنت","icon":"wifi","iconColor":"#06AED4","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":3,"parentId":"d2b5fcc9-12da-4ba1-aadb-32aa95185251"}', '2026-12-31T05:12:26.706Z', '2026-12-31T05:12:26.706Z', NULL, '2026-12-31T05:12:26.706Z');
INSERT INTO record VALUES (34, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '36aeaff9-6af4-4bc1-91c1-85c88933f30c', '{"name":"موبایل","icon":"mobile-screen","iconColor":"#06AED4","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":4,"parentId":"d2b5fcc9-12da-4ba1-aadb-32aa95185251"}', '2026-12-31T05:12:26.707Z', '2026-12-31T05:12:26.707Z', NULL, '2026-12-31T05:12:26.707Z');
INSERT INTO record VALUES (35, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'be7a4d3d-2555-4c04-bcfb-b58dfb619d4c', '{"name":"رفت‌وآمد","icon":"car","iconColor":"#2E90FA","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":4}', '2026-12-31T05:12:26.707Z', '2026-12-31T05:12:26.707Z', NULL, '2026-12-31T05:12:26.707Z');
INSERT INTO record VALUES (36, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'e1e077c3-2c6d-47c2-bf31-69a56ffe456c', '{"name":"بنزین","icon":"gas-pump","iconColor":"#2E90FA","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"be7a4d3d-2555-4c04-bcfb-b58dfb619d4c"}', '2026-12-31T05:12:26.707Z', '2026-12-31T05:12:26.707Z', NULL, '2026-12-31T05:12:26.707Z');
INSERT INTO record VALUES (37, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'c78f5e0b-2e47-4a6f-8b62-6f805c23c6a9', '{"name":"تاکسی","icon":"taxi","iconColor":"#2E90FA","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"be7a4d3d-2555-4c04-bcfb-b58dfb619d4c"}', '2026-12-31T05:12:26.707Z', '2026-12-31T05:12:26.707Z', NULL, '2026-12-31T05:12:26.707Z');
INSERT INTO record VALUES (38, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '3a1c98e2-4121-4327-8f45-5d354f7372e0', '{"name":"مترو و اتوبوس","icon":"bus","iconColor":"#2E90FA","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":2,"parentId":"be7a4d3d-2555-4c04-bcfb-b58dfb619d4c"}', '2026-12-31T05:12:26.707Z', '2026-12-31T05:12:26.707Z', NULL, '2026-12-31T05:12:26.707Z');
INSERT INTO record VALUES (39, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '8618346f-3f94-446a-b12a-31f06189dc4c', '{"name":"سرویس و تعمیر خودرو","icon":"wrench","iconColor":"#2E90FA","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":3,"parentId":"be7a4d3d-2555-4c04-bcfb-b58dfb619d4c"}', '2026-12-31T05:12:26.707Z', '2026-12-31T05:12:26.707Z', NULL, '2026-12-31T05:12:26.707Z');
INSERT INTO record VALUES (40, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'e597b76c-8aa2-4fe5-ad48-85f0a35d795b', '{"name":"سلامت","icon":"heart-pulse","iconColor":"#F04438","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":5}', '2026-12-31T05:12:26.707Z', '2026-12-31T05:12:26.707Z', NULL, '2026-12-31T05:12:26.707Z');
INSERT INTO record VALUES (41, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '32d78db6-65dc-454a-aa03-ce1885060743', '{"name":"پزشک","icon":"stethoscope","iconColor":"#F04438","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"e597b76c-8aa2-4fe5-ad48-85f0a35d795b"}', '2026-12-31T05:12:26.707Z', '2026-12-31T05:12:26.707Z', NULL, '2026-12-31T05:12:26.707Z');
INSERT INTO record VALUES (42, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '673bd84a-4b05-4a5c-9a82-2407a575b7af', '{"name":"دارو","icon":"pills","iconColor":"#F04438","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"e597b76c-8aa2-4fe5-ad48-85f0a35d795b"}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (43, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'a3b47d1e-5f00-4d92-9b89-d78f90021fce', '{"name":"آموزش","icon":"graduation-cap","iconColor":"#7A5AF8","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":6}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (44, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'a2c388ab-2826-45c3-bb3c-0ca680292d47', '{"name":"مدرسه و دانشگاه","icon":"book","iconColor":"#7A5AF8","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"a3b47d1e-5f00-4d92-9b89-d78f90021fce"}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (45, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '433a9dc9-b577-41d4-8a04-3ab138ac5e9b', '{"name":"کلاس","icon":"chalkboard","iconColor":"#7A5AF8","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"a3b47d1e-5f00-4d92-9b89-d78f90021fce"}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (46, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '7c93b070-82df-4c49-a914-7bc66d22c535', '{"name":"پوشاک","icon":"shirt","iconColor":"#EE46BC","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":7}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (47, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '69b1f230-5288-4ba8-9ff4-ca95d65fdd78', '{"name":"آرایش و بهداشت","icon":"brush","iconColor":"#C11574","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":8}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (48, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '75438fcf-4035-4f9b-b617-64bae89994d6', '{"name":"تفریح و سفر","icon":"umbrella-beach","iconColor":"#0E7090","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":9}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (49, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '73d10248-9a29-4151-a638-7237979124ca', '{"name":"سفر","icon":"plane","iconColor":"#0E7090","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":0,"parentId":"75438fcf-4035-4f9b-b617-64bae89994d6"}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (50, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'db869f37-3de7-45f1-94db-36f9c4c78e5a', '{"name":"سینما و سرگرمی","icon":"film","iconColor":"#0E7090","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":1,"parentId":"75438fcf-4035-4f9b-b617-64bae89994d6"}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (51, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'c384225a-7a16-42e6-9a90-255453b409fc', '{"name":"فرزند","icon":"children","iconColor":"#66C61C","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":10}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (52, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '1ab43ca5-25f7-478d-9889-0035bd265745', '{"name":"هدیه و مهمانی","icon":"gift","iconColor":"#B42318","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":11}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (53, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'd6b982ae-c2b5-4de3-8bd3-9ae49dc042a4', '{"name":"بیمه","icon":"shield","iconColor":"#175CD3","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":12}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (54, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '150af53e-aa5c-4c40-93ba-4a9b8dfb1b40', '{"name":"سرمایه‌گذاری","icon":"chart-line","iconColor":"#9E77ED","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":13}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (55, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '44c6c57a-1476-4d37-967a-97b9fb226a31', '{"name":"قسط و وام","icon":"file-invoice-dollar","iconColor":"#5925DC","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":14,"templateId":"29000cba-865d-4b30-bdca-d5190761062d"}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (56, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '9eb27bc3-5ca6-4b1f-920f-3d30066fbb4d', '{"name":"سایر هزینه‌ها","icon":"ellipsis","iconColor":"#667085","type":"hazine","isPublic":false,"isNeed":false,"sortOrder":15,"templateId":"0192a1c8-3f3e-8eb7-9a0b-1c2d3e4f5a6b"}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (57, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '4eda0fa0-45c7-4b06-bdb5-ec2ebbe022dc', '{"name":"حقوق","icon":"briefcase","iconColor":"#12B76A","type":"daramad","isPublic":false,"isNeed":false,"sortOrder":0}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (58, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '5b071f41-2267-47ff-882f-bcd47eac6a45', '{"name":"پاداش و عیدی","icon":"award","iconColor":"#DC6803","type":"daramad","isPublic":false,"isNeed":false,"sortOrder":1}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (59, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '9cb33c5d-89b4-4382-805c-77c2e4ee8ac5', '{"name":"کار آزاد","icon":"laptop","iconColor":"#2E90FA","type":"daramad","isPublic":false,"isNeed":false,"sortOrder":2}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (60, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'aa1469b2-fc63-45ec-b65f-d74aca0ea88f', '{"name":"سود بانکی","icon":"percent","iconColor":"#3E4784","type":"daramad","isPublic":false,"isNeed":false,"sortOrder":3}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (61, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', 'db0dfeff-2b0e-49a0-b426-ecd0564fe5ad', '{"name":"سایر درآمدها","icon":"coins","iconColor":"#667085","type":"daramad","isPublic":false,"isNeed":false,"sortOrder":4,"templateId":"0192a1c7-2e2d-7f0a-d5b7-8c9d0e1f2a3b"}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (62, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction-category', '81ccc77d-d66b-4ab3-85db-3e55880b2659', '{"name":"انتقال بین حساب‌ها","icon":"right-left","iconColor":"#667085","type":"enteghal","isPublic":false,"isNeed":false,"sortOrder":0}', '2026-12-31T05:12:26.708Z', '2026-12-31T05:12:26.708Z', NULL, '2026-12-31T05:12:26.708Z');
INSERT INTO record VALUES (63, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'hesab-banki', '5c5eb066-4325-4d83-801f-db55506f4d36', '{"name":"کیف پول نقدی","bank":"","mojodiAvaliye":"0","mojodi":"0","parseOtpSms":false,"mojodiAvaliyeTarikh":"2026-12-31T05:12:26.699Z","noe":"cash"}', '2026-12-31T05:12:26.719Z', '2026-12-31T05:12:26.719Z', NULL, '2026-12-31T05:12:26.719Z');
INSERT INTO record VALUES (64, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'reminder_daily', '068c1694-5208-4b58-b54a-4ae64e40b897', '{"kind":"tx_log","title":"","timeOfDay":"21:00","active":true}', '2026-12-31T05:12:26.719Z', '2026-12-31T05:12:26.719Z', NULL, '2026-12-31T05:12:26.719Z');
INSERT INTO record VALUES (65, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'reminder_daily', '883a6c69-7b14-4b01-a59d-797372d19cb6', '{"kind":"due","title":"","timeOfDay":"09:00","active":true}', '2026-12-31T05:12:26.719Z', '2026-12-31T05:12:26.719Z', NULL, '2026-12-31T05:12:26.719Z');
INSERT INTO record VALUES (67, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction', 'bread', '{"mablagh":"20000","transactionType":"hazine","tarikh":"2026-12-01T08:00:00.000Z","hesabBankiId":"card","description":"نان","tags":[],"includeInReport":true,"karmozd":"0","rasidCount":0}', '2026-12-31T05:12:26.939Z', '2026-12-31T05:12:26.939Z', NULL, '2026-12-31T05:12:26.939Z');
INSERT INTO record VALUES (69, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'transaction', 'milk', '{"mablagh":"50000","transactionType":"hazine","tarikh":"2026-12-01T08:00:00.000Z","hesabBankiId":"card","description":"شیر","tags":[],"includeInReport":true,"karmozd":"0","rasidCount":0}', '2026-12-31T05:12:26.949Z', '2026-12-31T05:12:26.949Z', NULL, '2026-12-31T05:12:26.949Z');
INSERT INTO record VALUES (70, '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'hesab-banki', 'card', '{"name":"کارت","bank":"","mojodiAvaliye":"900000","mojodi":"830000","lastTransactionAt":"2026-12-01T08:00:00.000Z","parseOtpSms":false,"rang":""}', '2026-12-31T05:12:26.949Z', '2026-12-31T05:12:26.926Z', NULL, '2026-12-31T05:12:26.926Z');
CREATE INDEX recordChange ON record (owner, kind, seq);
CREATE TABLE movement (
    owner TEXT NOT NULL,
    account TEXT NOT NULL,
    at TEXT NOT NULL,
    txn TEXT NOT NULL,
    rials REAL NOT NULL
  ) STRICT;
INSERT INTO movement VALUES ('3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'card', '2026-12-01T08:00:00.000Z', 'bread', -20000.0);
INSERT INTO movement VALUES ('3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'card', '2026-12-01T08:00:00.000Z', 'milk', -50000.0);
CREATE INDEX movementOfAccount ON movement (owner, account, at, rials);
CREATE INDEX movementOfTransaction ON movement (owner, txn);
CREATE TABLE statedBalance (
    number INTEGER PRIMARY KEY,
    owner TEXT NOT NULL,
    account TEXT NOT NULL,
    at TEXT NOT NULL,
    rials REAL NOT NULL
  ) STRICT;
CREATE TABLE acceptedOp (
    owner TEXT NOT NULL,
    id TEXT NOT NULL,
    touched TEXT NOT NULL, version TEXT,
    PRIMARY KEY (owner, id)
  ) STRICT, WITHOUT ROWID;
CREATE TABLE answeredCall (
    owner TEXT NOT NULL,
    id TEXT NOT NULL,
    answer TEXT NOT NULL,
    PRIMARY KEY (owner, id)
  ) STRICT;
CREATE TABLE telemetry (
    number INTEGER PRIMARY KEY,
    sender TEXT NOT NULL,
    kind TEXT NOT NULL,
    receivedAt TEXT NOT NULL,
    doc TEXT NOT NULL
  ) STRICT;
CREATE INDEX telemetryOfKind ON telemetry (kind, sender);
CREATE TABLE setting (
    owner TEXT NOT NULL,
    name TEXT NOT NULL,
    value TEXT NOT NULL,
    updatedAt TEXT NOT NULL,
    PRIMARY KEY (owner, name)
  ) STRICT, WITHOUT ROWID;
INSERT INTO setting VALUES ('', 'tokenKey', '"qQoZjBDmUM5TCue9HupLWoH5MEOi40x1ClSWqfFuB_Q"', '2026-12-31T05:12:26.138Z');
INSERT INTO setting VALUES ('3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'language', '"en"', '2026-12-31T05:12:26.917Z');
CREATE TABLE goalMember (
    id TEXT PRIMARY KEY,
    owner TEXT NOT NULL,
    goalId TEXT NOT NULL,
    mobile TEXT NOT NULL,
    name TEXT NOT NULL,
    status TEXT NOT NULL,
    UNIQUE (owner, goalId, mobile)
  ) STRICT;
CREATE INDEX goalMemberByMobile ON goalMember (mobile);
CREATE TABLE inviteCode (
    code TEXT PRIMARY KEY,
    kind TEXT NOT NULL,
    target TEXT NOT NULL,
    UNIQUE (kind, target)
  ) STRICT, WITHOUT ROWID;
CREATE TABLE walletEntry (
    number INTEGER PRIMARY KEY,
    owner TEXT NOT NULL,
    reason TEXT NOT NULL,
    kind TEXT NOT NULL,
    about TEXT NOT NULL,
    rials INTEGER NOT NULL,
    createdAt TEXT NOT NULL,
    UNIQUE (owner, reason)
  ) STRICT;
CREATE TABLE referral (
    friend TEXT PRIMARY KEY,
    inviter TEXT NOT NULL,
    createdAt TEXT NOT NULL,
    confirmedAt TEXT
  ) STRICT;
CREATE INDEX referralByInviter ON referral (inviter);
CREATE TABLE rewardClaim (
    id TEXT PRIMARY KEY,
    owner TEXT NOT NULL,
    rewardId TEXT NOT NULL,
    period TEXT NOT NULL,
    note TEXT NOT NULL,
    status TEXT NOT NULL,
    refusal TEXT NOT NULL,
    createdAt TEXT NOT NULL,
    reviewedAt TEXT
  ) STRICT;
CREATE INDEX rewardClaimByOwner ON rewardClaim (owner, rewardId, period);
CREATE TABLE attachment (
    number INTEGER PRIMARY KEY,
    id TEXT NOT NULL UNIQUE,
    owner TEXT NOT NULL,
    objectType TEXT NOT NULL,
    objectColumn TEXT NOT NULL,
    objectId TEXT NOT NULL,
    fileName TEXT NOT NULL,
    bytes BLOB NOT NULL
  ) STRICT;
CREATE INDEX attachmentOfObject ON attachment (owner, objectType, objectId);
CREATE TABLE dongGroup (
    id TEXT PRIMARY KEY,
    title TEXT NOT NULL,
    createdById TEXT NOT NULL
  ) STRICT;
CREATE TABLE dongMember (
    id TEXT PRIMARY KEY,
    dongId TEXT NOT NULL,
    mobile TEXT NOT NULL,
    displayName TEXT NOT NULL,
    status TEXT NOT NULL,
    isOwner INTEGER NOT NULL,
    isActive INTEGER NOT NULL,
    UNIQUE (dongId, mobile)
  ) STRICT;
CREATE INDEX dongMemberByMobile ON dongMember (mobile);
CREATE TABLE dongExpense (
    id TEXT PRIMARY KEY,
    dongId TEXT NOT NULL,
    doc TEXT NOT NULL
  ) STRICT;
CREATE INDEX dongExpenseOfGroup ON dongExpense (dongId);
CREATE TABLE call (
    number INTEGER PRIMARY KEY,
    at TEXT NOT NULL,
    personId TEXT,
    method TEXT NOT NULL,
    route TEXT NOT NULL,
    status INTEGER NOT NULL,
    ms REAL NOT NULL,
    ip TEXT NOT NULL,
    device TEXT NOT NULL,
    platform TEXT NOT NULL,
    version TEXT NOT NULL
  ) STRICT;
INSERT INTO call VALUES (1, '2026-12-31T05:12:26.670Z', NULL, 'POST', '/auth/mobile/check', 200, 9.3827519999995275, '127.0.0.1', 'lightMyRequest', '', '');
INSERT INTO call VALUES (2, '2026-12-31T05:12:26.749Z', NULL, 'POST', '/auth/register/mobile/verify', 200, 73.315620999999737, '127.0.0.1', 'lightMyRequest', '', '');
INSERT INTO call VALUES (3, '2026-12-31T05:12:26.957Z', '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'POST', '/sync/push', 200, 40.460339999999633, '127.0.0.1', 'lightMyRequest', '', '');
INSERT INTO call VALUES (4, '2026-12-31T05:12:27.048Z', '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'POST', '/sync/pull-all', 200, 39.622591999999713, '127.0.0.1', 'lightMyRequest', '', '');
INSERT INTO call VALUES (5, '2026-12-31T05:12:27.271Z', '3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', 'POST', '/sync/ack', 200, 24.308443999999327, '127.0.0.1', 'lightMyRequest', '', '');
CREATE INDEX callByTime ON call (at);
CREATE INDEX callOfPerson ON call (personId, at);
CREATE TABLE routeDay (
    day TEXT NOT NULL,
    method TEXT NOT NULL,
    route TEXT NOT NULL,
    calls INTEGER NOT NULL,
    refused INTEGER NOT NULL,
    failed INTEGER NOT NULL,
    ms REAL NOT NULL,
    slowestMs REAL NOT NULL,
    PRIMARY KEY (day, method, route)
  ) STRICT, WITHOUT ROWID;
INSERT INTO routeDay VALUES ('2026-12-31', 'POST', '/auth/mobile/check', 1, 0, 0, 9.3827519999995275, 9.3827519999995275);
INSERT INTO routeDay VALUES ('2026-12-31', 'POST', '/auth/register/mobile/verify', 1, 0, 0, 73.315620999999737, 73.315620999999737);
INSERT INTO routeDay VALUES ('2026-12-31', 'POST', '/sync/ack', 1, 0, 0, 24.308443999999327, 24.308443999999327);
INSERT INTO routeDay VALUES ('2026-12-31', 'POST', '/sync/pull-all', 1, 0, 0, 39.622591999999713, 39.622591999999713);
INSERT INTO routeDay VALUES ('2026-12-31', 'POST', '/sync/push', 1, 0, 0, 40.460339999999633, 40.460339999999633);
CREATE TABLE visit (
    personId TEXT NOT NULL,
    day TEXT NOT NULL,
    hour INTEGER NOT NULL,
    lastAt TEXT NOT NULL,
    calls INTEGER NOT NULL,
    writes INTEGER NOT NULL,
    platform TEXT NOT NULL,
    version TEXT NOT NULL,
    PRIMARY KEY (personId, day, hour)
  ) STRICT, WITHOUT ROWID;
INSERT INTO visit VALUES ('3e7aeb59-478b-4ff5-8fa3-f4b3cf8804d8', '2026-12-31', 5, '2026-12-31T05:12:27.271Z', 3, 3, '', '');
CREATE INDEX visitByDay ON visit (day);
PRAGMA user_version = 10;
