/** The services that the first page can do without. They bring the sample data, and what they know of the open model. */
import "../sample/files.ts";
import "../sample/media.ts";
import { attributeGroupService } from "./attributeGroups.ts";
import { autoUploadService } from "./autoUploads.ts";
import { changeSetService } from "./changeSets.ts";
import { feedService } from "./feeds.ts";
import { fileService } from "./files.ts";
import { startForms } from "./forms.ts";
import { startInspectionForms } from "./inspectionForms.ts";
import { startInspectionMap } from "./inspectionMap.ts";
import { inspectionMessages, inspectionService } from "./inspections.ts";
import { issueService } from "./issues.ts";
import { layerService, startLayers } from "./layers.ts";
import { startLocation } from "./location.ts";
import { markupService, startMarkup } from "./markup.ts";
import { markupExportService, startMarkupExport } from "./markupExport.ts";
import { mediaService, startMedia } from "./media.ts";
import { messageSignInService, zendryService } from "./messageSignIn.ts";
import { navigationService } from "./navigation.ts";
import { openProjectService } from "./openProject.ts";
import { projectFileService } from "./projectFiles.ts";
import { projectService } from "./projects.ts";
import { proxySettingsService } from "./proxySettings.ts";
import { queryService } from "./queries.ts";
import { redlineService, startRedlines } from "./redlines.ts";
import { repositoryService } from "./repositories.ts";
import { searchService } from "./search.ts";
import type { Service } from "./service.ts";
import { settingsService } from "./settings.ts";
import { markupUploadService, uploadService } from "./uploads.ts";
import { userDataService } from "./userData.ts";
import { viewportService } from "./viewport.ts";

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

startForms();
startInspectionForms();
startLocation();
startMedia();
startRedlines();
startLayers();
startMarkup();
startMarkupExport();
startInspectionMap();
