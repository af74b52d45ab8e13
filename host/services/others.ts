/** The services that the first page can do without. They bring the sample data, and what they know of the open model. */
import "../sample/files.ts";
import "../sample/media.ts";
import { messageSignInService, zendryService } from "./account/messageSignIn.ts";
import { proxySettingsService } from "./account/proxySettings.ts";
import { settingsService } from "./account/settings.ts";
import { userDataService } from "./account/userData.ts";
import { feedService } from "./feeds.ts";
import { autoUploadService } from "./files/autoUploads.ts";
import { changeSetService } from "./files/changeSets.ts";
import { fileService } from "./files/files.ts";
import { navigationService } from "./files/navigation.ts";
import { openProjectService } from "./files/openProject.ts";
import { projectFileService } from "./files/projectFiles.ts";
import { projectService } from "./files/projects.ts";
import { repositoryService } from "./files/repositories.ts";
import { markupUploadService, uploadService } from "./files/uploads.ts";
import { startForms } from "./forms.ts";
import { startInspectionForms } from "./inspections/inspectionForms.ts";
import { startInspectionMap } from "./inspections/inspectionMap.ts";
import { inspectionMessages, inspectionService } from "./inspections/inspections.ts";
import { issueService } from "./issues.ts";
import { markupService, startMarkup } from "./markup/markup.ts";
import { markupExportService, startMarkupExport } from "./markup/markupExport.ts";
import { mediaService, startMedia } from "./markup/media.ts";
import { redlineService, startRedlines } from "./markup/redlines.ts";
import { attributeGroupService } from "./model/attributeGroups.ts";
import { layerService, startLayers } from "./model/layers.ts";
import { startLocation } from "./model/location.ts";
import { searchService } from "./model/search.ts";
import { viewportService } from "./model/viewport.ts";
import { queryService } from "./queries.ts";
import type { Service } from "./service.ts";

/** Answered by a message, whatever their names begin with. */
export const utilityServices: Service = {
  ...projectService,
  ...projectFileService,
  ...proxySettingsService,
  ...repositoryService,
  ...navigationService,
  ...fileService,
  ...uploadService,
  ...feedService,
  ...zendryService,
};

/** Answered on the bus. */
export const busServices: Service = {
  ...queryService,
  ...openProjectService,
  ...searchService,
  ...layerService,
  ...attributeGroupService,
  ...viewportService,
  ...userDataService,
  ...messageSignInService,
  ...settingsService,
  ...changeSetService,
  ...markupExportService,
  ...markupUploadService,
  ...autoUploadService,
  ...redlineService,
  ...markupService,
  ...mediaService,
  ...issueService,
  ...inspectionMessages,
};

/** Answered by a message with the bare data. */
export const namedServices: Service = { ...inspectionService };

// These calls run once, when this module is first loaded, after the imported modules have been
// evaluated and the tables above are filled. None gets a context or is awaited. One that throws at
// once keeps those below it from running and makes the import of this module fail, and with it the
// services in the tables. A new module that has both handlers and a start needs two entries here,
// a spread and a call.
startForms();
startInspectionForms();
// Location adds no handlers to the tables; this call is all that ties it in.
startLocation();
// From here to the markup export, each start belongs to a module whose handlers are in
// `busServices`. There a later spread silently replaces a handler of the same name.
startMedia();
startRedlines();
startLayers();
startMarkup();
startMarkupExport();
// Only the map starts here: the handlers for inspections come from a module of their own and stand
// in two of the tables.
startInspectionMap();
